import { Search } from 'lucide-react'
import { useState } from 'react'
import { useControllerState } from '../../../state/hooks'
import { IconButton } from '../../../ui_kit/buttons/IconButton'
import { AppTextField } from '../../../ui_kit/fields/AppTextField'
import { PageTitleBar } from '../../../ui_kit/navigator/PageTitleBar'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import styles from './LinesStep.module.css'
import type { ReportComposeController } from './ReportComposeController'
import type { StepProps } from './ReportComposePage'
import { ReportLines } from './ReportLines'
import { StepFooter } from './StepFooter'
import stepStyles from './steps.module.css'

/** The step for the lines of the report. Only phones have it. */
export function LinesStep({ compose, onContinue }: StepProps) {
  const t = useTexts()
  const { lines, lineQuery } = useControllerState(compose)
  const [isSearchOpen, setSearchOpen] = useState(lineQuery !== '')
  return (
    <main className={stepStyles.step}>
      {isSearchOpen ? (
        <LineSearch compose={compose} onLeave={() => setSearchOpen(false)} />
      ) : (
        <PageTitleBar title={t('selected_list')}>
          <IconButton icon={Search} label={t('title_search')} onClick={() => setSearchOpen(true)} />
        </PageTitleBar>
      )}
      <ReportLines compose={compose} />
      <StepFooter
        label="confirm_report"
        missing={lines.length === 0 && 'please_select_report_document'}
        onContinue={onContinue}
      />
    </main>
  )
}

/** The search field, which is shown instead of the title. */
function LineSearch({ compose, onLeave }: { compose: ReportComposeController; onLeave(): void }) {
  const t = useTexts()
  const [text, setText] = useState(compose.state.lineQuery)
  const search = (text: string) => compose.lineQueryChanged(text)
  const leave = () => {
    search('')
    onLeave()
  }
  return (
    <search className={styles.search}>
      <AppTextField
        hint={t('hint_quick_search_sign')}
        searchIcon="start"
        autoFocus
        value={text}
        onChange={setText}
        onSubmit={search}
        onClear={() => search('')}
      />
      <button type="button" onClick={leave}>
        {t('cancel')}
      </button>
    </search>
  )
}
