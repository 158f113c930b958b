import { useState } from 'react'
import type { ReportEntry, ReportSearch } from '../../../services/reports/ReportEntry'
import type { ReportCountsController } from '../../../shared/reports/ReportCountsController'
import { useControllerState } from '../../../state/hooks'
import { ButtonPair } from '../../../ui_kit/buttons/ButtonPair'
import { PrimaryButton } from '../../../ui_kit/buttons/PrimaryButton'
import { DialogFooter } from '../../../ui_kit/dialogs/DialogFooter'
import { PageTitleBar } from '../../../ui_kit/navigator/PageTitleBar'
import { PanelOverList } from '../../../ui_kit/panes/ListWithDetail'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import { LeaderField, ReportFilterFields } from './ReportFilterFields'
import styles from './ReportFilters.module.css'

/** The tablet's filter, above the lines: each choice counts at once. */
export function ReportFilterBar({ counts, report }: FilterProps) {
  const t = useTexts()
  const { search, typed, leaders } = useControllerState(counts)
  const apply = (changes?: Partial<ReportSearch>) => void counts.searchRequested(changes)
  return (
    <search className={styles.bar} data-short={leaders.length < 2 || undefined}>
      {leaders.length > 1 && <LeaderField counts={counts} />}
      <ReportFilterFields
        report={report}
        search={search}
        keyword={{
          label: 'title_search',
          value: typed,
          onChange: (keyword) => counts.keywordTyped(keyword),
          onSubmit: (keyword) => apply({ keyword }),
        }}
        onChange={apply}
      />
      <PrimaryButton onClick={() => apply()}>{t('title_search')}</PrimaryButton>
    </search>
  )
}

/** The phone's filter, over the lines. It always leads to all of them, not to the important ones. */
export function ReportFilterPanel({ counts, report, onLeave }: FilterProps & { onLeave(): void }) {
  const t = useTexts()
  const [search, setSearch] = useState(counts.state.search)
  const change = (changes: Partial<ReportSearch>) => setSearch((search) => ({ ...search, ...changes }))
  const apply = () => {
    void counts.searchRequested({ ...search, onlyImportant: false })
    onLeave()
  }
  return (
    <PanelOverList label={t('text_filter')} onLeave={onLeave}>
      <PageTitleBar title={t('text_filter')} />
      <div className={styles.fields}>
        <ReportFilterFields
          report={report}
          search={search}
          keyword={{
            label: 'keywords',
            value: search.keyword,
            onChange: (keyword) => change({ keyword }),
          }}
          onChange={change}
        />
      </div>
      <DialogFooter>
        <ButtonPair
          cancelLabel={t('cancels')}
          confirmLabel={t('see_results')}
          onCancel={onLeave}
          onConfirm={apply}
        />
      </DialogFooter>
    </PanelOverList>
  )
}

interface FilterProps {
  counts: ReportCountsController
  /** The one that was opened: its groups can be chosen. */
  report: ReportEntry
}
