import { Plus } from 'lucide-react'
import { type SyntheticEvent, useContext, useEffect, useRef } from 'react'
import { UserRoles } from '../../../models/enumerations'
import { equal } from '../../../models/equality'
import { closeKeyboard } from '../../../platform/closeKeyboard'
import { hasOnScreenKeyboard } from '../../../platform/hasOnScreenKeyboard'
import type { MissionListItem } from '../../../services/missions/MissionListItem'
import { emptyFilter, type MissionKind } from '../../../services/missions/MissionSearch'
import { ListWithSearch } from '../../../shared/filters/ListWithSearch'
import { useController, useControllerState } from '../../../state/hooks'
import { SessionStore } from '../../../state/Session'
import { FloatingButton } from '../../../ui_kit/buttons/FloatingButton'
import { EmptyDataView } from '../../../ui_kit/empty/EmptyDataView'
import { LoadedView } from '../../../ui_kit/lists/LoadedView'
import { PagedListView } from '../../../ui_kit/lists/PagedListView'
import { useLayout } from '../../../ui_kit/look/useLayout'
import { NamedScreen } from '../../../ui_kit/navigator/NamedScreen'
import { navigation } from '../../../ui_kit/navigator/NavigationService'
import { Place } from '../../../ui_kit/navigator/Place'
import type { ScreenProps } from '../../../ui_kit/navigator/routes'
import { usePageShown } from '../../../ui_kit/navigator/usePageShown'
import { ChosenRow } from '../../../ui_kit/panes/ChosenRow'
import rowStyles from '../../../ui_kit/rows/ListRow.module.css'
import { ChoiceStrip } from '../../../ui_kit/tabs/ChoiceStrip'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import { filterRows } from './filterRows'
import { MissionCard } from './MissionCard'
import { listKey, MissionListController } from './MissionListController'
import styles from './MissionListScreen.module.css'

/** The lists of missions. On tablets the selected mission is open beside the list. */
export function MissionListScreen({ args }: ScreenProps<'/taskList'>) {
  const t = useTexts()
  const layout = useLayout()
  const list = useController(() => {
    const list = new MissionListController(args)
    list.listOpened()
    // Load the code of the next page before people tap a mission. If this fails, people see a message after the tap.
    navigation.load('/taskDetail').catch(() => {})
    return list
  })
  const { isShown } = useContext(Place)
  useEffect(() => {
    if (!isShown) list.listLeft()
  }, [isShown, list])
  usePageShown(() => list.listOpened())
  const { isPreset } = useControllerState(list)
  const { filter } = useControllerState(list.search)
  const give = async () => {
    if (await navigation.openDetail('/taskCreate')) list.missionGiven()
  }
  const canAssign = SessionStore.current.user.hasAnyRole([UserRoles.tl, UserRoles.lddv, UserRoles.ttdv])

  return (
    <ListWithSearch
      title={t('unit_mission_lable')}
      hint={t('hint_search_task')}
      search={list.search}
      filter={() => ({
        rows: filterRows(list.catalog.state.value, layout),
        cleared: emptyFilter,
        confirmLabel: 'see_results',
      })}
      // Spaces alone don't count as a filter.
      isFiltered={!equal({ ...filter, sourceText: filter.sourceText.trim() }, emptyFilter)}
      hasBack={isPreset || undefined}
      detail={<ChosenMission list={list} />}
    >
      <div className={styles.content}>
        <MissionTabs list={list} />
        <div className={styles.rows}>
          <PagedListView
            list={list.missions}
            search={list.search}
            failure={t('connect-server')}
            empty={<EmptyDataView message={t('empty_data')} />}
          >
            {(mission) => <Row list={list} mission={mission} />}
          </PagedListView>
          {canAssign && (
            <FloatingButton label={t('create_new_task')} onClick={give}>
              <Plus size={24} aria-hidden />
            </FloatingButton>
          )}
        </div>
      </div>
    </ListWithSearch>
  )
}

/** Both kinds of missions as tabs, and below them the statuses of the chosen kind as chips. */
function MissionTabs({ list }: { list: MissionListController }) {
  const t = useTexts()
  const { kind, statuses } = useControllerState(list)
  const { totals } = useControllerState(list.missions)
  const focusFirst = useFocusFirst()
  return (
    <>
      <ChoiceStrip
        look="tabs"
        label={t('unit_mission_lable')}
        choices={kinds.map((id, index) => ({ id: index, label: t(id) }))}
        chosenId={kinds.indexOf(kind)}
        onChoose={(index) => list.kindSelected(kinds[index] as MissionKind)}
      />
      <div className={styles.statuses}>
        <LoadedView loaded={list.catalog}>
          {({ listMissionStatus }) => (
            <div {...focusFirst}>
              <ChoiceStrip
                look="chips"
                label={t('mission_statuses')}
                choices={listMissionStatus
                  // -1 means "all". There is no list for that.
                  .filter(({ value }) => value !== -1)
                  .map(({ value, name }) => ({
                    id: value,
                    label: name,
                    total: totals.get(listKey(kind, value)),
                  }))}
                chosenId={statuses[kind]}
                onChoose={(status) => list.statusSelected(status)}
              />
            </div>
          )}
        </LoadedView>
      </div>
    </>
  )
}

const kinds: readonly MissionKind[] = ['perform', 'deliver']

/** A tap opens the mission: on phones over the list, on tablets beside it. */
function Row({ list, mission }: { list: MissionListController; mission: MissionListItem }) {
  const isTablet = useLayout() === 'tablet'
  const { kind } = useControllerState(list)
  const { value: catalog } = useControllerState(list.catalog)
  const { selected } = useControllerState(list.missions)
  const focusFirst = useFocusFirst()
  const open = () => {
    if (isTablet) list.missions.select(mission)
    else void navigation.open('/taskDetail', missionToOpen(mission, kind))
  }
  return (
    <button
      type="button"
      className={rowStyles.row}
      aria-current={(isTablet && mission === selected) || undefined}
      onClick={open}
      {...focusFirst}
    >
      <MissionCard mission={mission} kind={kind} statuses={catalog?.listMissionStatus} />
    </button>
  )
}

function ChosenMission({ list }: { list: MissionListController }) {
  const { kind } = useControllerState(list)
  return (
    <ChosenRow list={list.missions}>
      {(mission) => (
        <NamedScreen
          key={`${kind} ${mission.missionId}`}
          name="/taskDetail"
          args={missionToOpen(mission, kind)}
        />
      )}
    </ChosenRow>
  )
}

const missionToOpen = ({ missionId: id }: MissionListItem, kind: MissionKind) =>
  ({ id, indexTabSelected: kind === 'perform' ? 1 : 2 }) as const

/**
 * On tablets, if people are typing, a tap on a row or a status only closes the keyboard, which has covered a part of
 * the list.
 */
function useFocusFirst() {
  const isTablet = useLayout() === 'tablet'
  const isTaken = useRef(false)
  return {
    onPointerDownCapture() {
      const isTyping = document.activeElement instanceof HTMLInputElement
      isTaken.current = isTablet && isTyping && hasOnScreenKeyboard()
    },
    onClickCapture(event: SyntheticEvent) {
      if (!isTaken.current) return
      isTaken.current = false
      event.stopPropagation()
      closeKeyboard()
    },
  }
}
