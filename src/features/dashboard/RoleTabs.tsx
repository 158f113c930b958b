import { SessionStore } from '../../state/Session'
import { SegmentSwitch } from '../../ui_kit/cards/SegmentSwitch'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import { roleTabs } from './rules'

/** Lets people choose whose figures a card shows: the leader's or the assistant's. */
export function RoleTabs({ showsLeader, onChange }: RoleTabsProps) {
  const t = useTexts()
  return (
    <SegmentSwitch
      label={t('whose_figures')}
      options={roleTabs(SessionStore.current).map((tab) => ({ value: tab.showsLeader, label: t(tab.label) }))}
      value={showsLeader}
      onChange={onChange}
    />
  )
}

interface RoleTabsProps {
  showsLeader: boolean
  onChange(showsLeader: boolean): void
}
