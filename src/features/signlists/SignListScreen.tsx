import { useContext, useEffect, useState } from 'react'
import type { SignListSearch } from '../../services/sign/signListRequest'
import { type SignHomeController, signHome } from '../../shared/signlists/SignHomeController'
import type { SignTab } from '../../shared/signlists/SignTab'
import { partKey } from '../../shared/signlists/TextList'
import { useControllerState } from '../../state/hooks'
import { EmptyDataView } from '../../ui_kit/empty/EmptyDataView'
import { useLayout } from '../../ui_kit/look/useLayout'
import { NamedScreen } from '../../ui_kit/navigator/NamedScreen'
import { navigation } from '../../ui_kit/navigator/NavigationService'
import { InSight, Place } from '../../ui_kit/navigator/Place'
import type { ScreenProps } from '../../ui_kit/navigator/routes'
import { ChosenRow } from '../../ui_kit/panes/ChosenRow'
import { ChoiceStrip } from '../../ui_kit/tabs/ChoiceStrip'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import { SelectTextsScreen } from './SelectTextsScreen'
import styles from './SignListScreen.module.css'
import { TextListPage } from './TextListPage'
import { TextRows } from './TextRows'
import { textToOpen } from './textToOpen'

/**
 * The lists of texts that wait for the person. Phones have a tab for each. Tablets show one list, with the selected
 * text beside it.
 */
export function SignListScreen({ args }: ScreenProps<'/signList'>) {
  const t = useTexts()
  const isTablet = useLayout() === 'tablet'
  const [home] = useState(signHome)
  const { tabId } = useControllerState(home)
  // The page only appears after `pageOpened`, because `args` decide what it loads.
  const [isOpened, setOpened] = useState(false)
  useEffect(() => {
    home.pageOpened(args)
    setOpened(true)
  }, [])
  useEffect(() => {
    // Load the code of the next screen now, so that a text opens at once. Ignore a failure: the tap tries again, and
    // tells people if that fails, too.
    navigation.load('/DetailSignScreen').catch(() => {})
  }, [])

  const tab = home.tabWithId((isTablet ? args?.listKind : null) ?? tabId)
  if (!isOpened) return null
  if (tab) return <TabPage home={home} tab={tab} />
  return (
    <main className={styles.empty}>
      <EmptyDataView message={t('no_data')} />
    </main>
  )
}

interface TabProps {
  home: SignHomeController
  tab: SignTab
}

function TabPage({ home, tab }: TabProps) {
  const isTablet = useLayout() === 'tablet'
  const isInSight = useContext(InSight)
  const { isShown } = useContext(Place)
  const [selection, setSelection] = useState<SignListSearch | null>(null)
  useEffect(() => {
    if (isInSight) home.tabShown(tab)
  }, [home, tab, isInSight])
  useEffect(() => {
    if (isShown) tab.opened()
  }, [tab, isShown])

  const select = () => {
    // Use the keyword as it is typed, even if the list hasn't searched for it yet.
    const search = { ...tab.query, keyword: tab.search.state.typedKeyword }
    if (isTablet) setSelection(search)
    else void navigation.open('/select-multiple-sign', search)
  }
  // `selection` is only set on tablets. The screen stays open even if the window becomes as small as a phone's.
  if (selection) {
    return <SelectTextsScreen title={tab.tab.name} args={selection} close={() => setSelection(null)} />
  }
  return (
    <TextListPage title={tab.tab.name} list={tab} detail={<ChosenText tab={tab} />}>
      {!isTablet && <Tabs home={home} tab={tab} />}
      <Parts tab={tab} />
      <TextRows key={tab.tab.id} tab={tab} onSelect={select} />
    </TextListPage>
  )
}

function Tabs({ home, tab }: TabProps) {
  const t = useTexts()
  return (
    <ChoiceStrip
      look="tabs"
      label={t('sign_electric')}
      choices={home.tabs.map(({ tab: { id, name } }) => ({ id, label: name }))}
      chosenId={tab.tab.id}
      onChoose={(id) => home.tabSelected(id)}
    />
  )
}

/** The parts of a tab as chips. Each shows its total as soon as it has loaded. */
function Parts({ tab }: { tab: SignTab }) {
  const t = useTexts()
  const shown = useControllerState(tab)
  const { totals } = useControllerState(tab.texts)
  const { stateList } = tab.tab
  const chosen = stateList.findIndex(({ states }) => partKey(states) === partKey(shown.states))
  return (
    <ChoiceStrip
      look="chips"
      label={t('status')}
      choices={stateList.map(({ stateName, states }, id) => ({
        id,
        label: stateName,
        total: totals.get(partKey(states)),
      }))}
      chosenId={chosen}
      onChoose={(place) => {
        const part = stateList[place]
        if (part) void tab.partSelected(part)
      }}
    />
  )
}

/** The selected text, beside the list on tablets. */
function ChosenText({ tab }: { tab: SignTab }) {
  const part = useControllerState(tab)
  return (
    <ChosenRow list={tab.texts}>
      {(row) => {
        const text = textToOpen(row, part)
        return (
          <NamedScreen
            key={`${text.type} ${text.subType} ${text.textId}`}
            name="/DetailSignScreen"
            args={text}
          />
        )
      }}
    </ChosenRow>
  )
}
