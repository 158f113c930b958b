import { useState } from 'react'
import { useControllerState } from '../../../state/hooks'
import { SearchButton } from '../../../ui_kit/buttons/FilterButton'
import { AppTextField } from '../../../ui_kit/fields/AppTextField'
import { useLayout } from '../../../ui_kit/look/useLayout'
import { PageTitleBar } from '../../../ui_kit/navigator/PageTitleBar'
import { useBackStep } from '../../../ui_kit/navigator/useBackStep'
import { ListTitle } from '../../../ui_kit/search/ListHeader'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import styles from './ScheduleHeader.module.css'
import type { VacationWeekController } from './VacationWeekController'

/** The title with the number of leaders, and the search. On phones the search replaces the title. */
export function ScheduleHeader({ calendar }: { calendar: VacationWeekController }) {
  const t = useTexts()
  const isTablet = useLayout() === 'tablet'
  const { keyword } = useControllerState(calendar)
  const { value: week } = useControllerState(calendar.week)
  const [isSearching, setSearching] = useState(false)
  useBackStep(isSearching && !isTablet, () => setSearching(false))

  const count = week?.groups.length ? ` (${week.groups.length})` : ''
  const title = `${t('schedule_work_vacation')}${count}`
  const search = (
    <search>
      <AppTextField
        autoFocus={!isTablet}
        hint={t('hint_search_work_vacation')}
        searchIcon="start"
        value={keyword}
        onChange={(text) => calendar.keywordTyped(text)}
        onClear={() => calendar.weekRequested()}
        onSubmit={() => calendar.weekRequested()}
      />
    </search>
  )
  if (isTablet) {
    return (
      <header className={styles.wide}>
        <ListTitle title={title} />
        {search}
      </header>
    )
  }
  return isSearching ? (
    <PageTitleBar>{search}</PageTitleBar>
  ) : (
    <PageTitleBar title={title}>
      <SearchButton keyword={week?.keyword ?? ''} onClick={() => setSearching(true)} />
    </PageTitleBar>
  )
}
