import { Search } from 'lucide-react'
import { useState } from 'react'
import { useControllerState } from '../../../state/hooks'
import { ButtonPair } from '../../../ui_kit/buttons/ButtonPair'
import { IconButton } from '../../../ui_kit/buttons/IconButton'
import { DialogFooter } from '../../../ui_kit/dialogs/DialogFooter'
import { AppTextField } from '../../../ui_kit/fields/AppTextField'
import { navigation } from '../../../ui_kit/navigator/NavigationService'
import { PageTitleBar } from '../../../ui_kit/navigator/PageTitleBar'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import { showErrorToast } from '../../../ui_kit/toasts/toasts'
import styles from './LinesStep.module.css'
import type { ReportComposeController } from './ReportComposeController'
import type { StepProps } from './ReportComposePage'
import { ReportLines } from './ReportLines'
import stepStyles from './steps.module.css'

/** The phone's step for the lines of the report. */
export function LinesStep({ compose, onContinue }: StepProps) {
  const t = useTexts()
  const { lines, lineQuery } = useControllerState(compose)
  const [isSearchOpen, setSearchOpen] = useState(lineQuery !== '')
  const goOn = () => {
    if (lines.length > 0) onContinue()
    else showErrorToast(t('please_select_report_document'))
  }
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
      <DialogFooter>
        <ButtonPair
          cancelLabel={t('come_back')}
          confirmLabel={t('confirm_report')}
          onCancel={() => navigation.back()}
          onConfirm={goOn}
        />
      </DialogFooter>
    </main>
  )
}

/** Takes the place of the title. */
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
