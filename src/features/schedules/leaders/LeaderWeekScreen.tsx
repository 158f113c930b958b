import { ChevronDown } from 'lucide-react'
import { useState } from 'react'
import type { UserInfo } from '../../../models/UserInfo'
import { useController, useControllerState } from '../../../state/hooks'
import { DialogTitleBar } from '../../../ui_kit/dialogs/DialogTitleBar'
import { AppTextField } from '../../../ui_kit/fields/AppTextField'
import { navigation } from '../../../ui_kit/navigator/NavigationService'
import { PageTitleBar } from '../../../ui_kit/navigator/PageTitleBar'
import { BottomSheetPanel } from '../../../ui_kit/sheets/BottomSheetPanel'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import { LeaderRows } from './LeaderRows'
import type { LeaderKind } from './LeaderScheduleController'
import { LeaderWeek } from './LeaderWeek'
import { LeaderWeekController } from './LeaderWeekController'
import styles from './LeaderWeekScreen.module.css'

/** A leader's week as a page, for phones. A tap on its title offers the other leaders of the same list. */
export function LeaderWeekScreen({ leader: first, ...list }: LeaderToShow) {
  const week = useController(
    () => new LeaderWeekController(first),
    (week) => week.weekRequested(),
  )
  const { leader } = useControllerState(week)
  const chooseLeader = async () => {
    const picked = await navigation.show<UserInfo>((close) => (
      <LeaderSheet {...list} chosenId={leader.employeeId} onPick={close} />
    ))
    if (picked) void week.leaderChosen(picked)
  }
  return (
    <main className={styles.page}>
      <PageTitleBar
        title={
          <button type="button" className={styles.title} onClick={chooseLeader}>
            {leader.fullName}
            <ChevronDown size={20} aria-hidden />
          </button>
        }
      />
      <LeaderWeek week={week} />
    </main>
  )
}

function LeaderSheet({ kind, leaders, chosenId, onPick }: LeaderSheetProps) {
  const t = useTexts()
  const [keyword, setKeyword] = useState('')
  return (
    <BottomSheetPanel height="90%">
      <DialogTitleBar title={t(kind === 'leaderOrg' ? 'leader_org' : 'leader_bank')} />
      <search className={styles.search}>
        <AppTextField
          hint={t('hint_search_leader_schedule')}
          searchIcon="end"
          value={keyword}
          onChange={setKeyword}
        />
      </search>
      <div className={styles.leaders}>
        <LeaderRows leaders={leaders} keyword={keyword} chosenId={chosenId} onPick={onPick} />
      </div>
    </BottomSheetPanel>
  )
}

interface LeaderSheetProps extends Omit<LeaderToShow, 'leader'> {
  chosenId: number
  onPick(leader: UserInfo): void
}

interface LeaderToShow {
  leader: UserInfo
  kind: LeaderKind
  /** The leaders that people can choose from the title. */
  leaders: readonly UserInfo[]
}
