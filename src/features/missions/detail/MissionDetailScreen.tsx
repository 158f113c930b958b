import { useContext } from 'react'
import { useController, useControllerState } from '../../../state/hooks'
import { SessionStore } from '../../../state/Session'
import { ActionBar } from '../../../ui_kit/actions/ActionBar'
import { serviceWordsOr } from '../../../ui_kit/busy/serviceWords'
import { DetailPage } from '../../../ui_kit/dialogs/DetailPage'
import { EmptyDataView } from '../../../ui_kit/empty/EmptyDataView'
import { LoadedView } from '../../../ui_kit/lists/LoadedView'
import { PullToRefresh } from '../../../ui_kit/lists/PullToRefresh'
import { Place } from '../../../ui_kit/navigator/Place'
import type { ScreenProps } from '../../../ui_kit/navigator/routes'
import { usePageShown } from '../../../ui_kit/navigator/usePageShown'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import { correctReport } from '../report/openReport'
import { missionActions } from './actions'
import { instruct } from './decisions'
import { MissionDetailController } from './MissionDetailController'
import { MissionSections } from './MissionSections'
import { MissionSummary } from './MissionSummary'
import { canInstruct } from './rules'

/** A mission with its reports, instructions and files, and at its foot the actions that the person may take. */
export function MissionDetailScreen({ args }: ScreenProps<'/taskDetail'>) {
  const t = useTexts()
  return (
    <DetailPage title={t('detail_task')} width="85%">
      {/* If a push message contains no mission, the id is -1. */}
      {args.id > 0 ? <OpenMission {...args} /> : <EmptyDataView message={t('connect-server')} />}
    </DetailPage>
  )
}

function OpenMission({ id, indexTabSelected }: ScreenProps<'/taskDetail'>['args']) {
  const mission = useController(() => {
    const mission = new MissionDetailController(id)
    void mission.facts.load()
    return mission
  })
  usePageShown(() => mission.reloadRequested())
  const { status, value: facts } = useControllerState(mission.facts)
  const { layer, isBesideList } = useContext(Place)
  const { user, isTgd: isExecutive } = SessionStore.current
  const kind = isBesideList ? 'pane' : layer?.kind === 'overlay' ? 'dialog' : 'page'
  return (
    <>
      <PullToRefresh onRefresh={() => mission.reloadRequested()}>
        <LoadedView isPage loaded={mission.facts} failure={serviceWordsOr('connect-server')}>
          {(facts) => (
            <>
              <MissionSummary id={id} facts={facts} />
              <MissionSections
                controller={mission}
                facts={facts}
                onEditReport={(reportId) => correctReport(mission, reportId)}
                onEditInstruction={(instruction) => instruct(mission, instruction)}
              />
            </>
          )}
        </LoadedView>
      </PullToRefresh>
      {facts && (
        <ActionBar
          actions={missionActions(mission)}
          subject={{
            actions: facts.actions,
            isExecutive,
            canInstruct: canInstruct(user, facts.mission.orgAssignId ?? 0, { kind, indexTabSelected }),
            isLoading: status === 'loading',
          }}
        />
      )}
    </>
  )
}
