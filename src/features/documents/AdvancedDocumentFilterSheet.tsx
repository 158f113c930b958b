import { useEffect, useRef, useState } from 'react'
import { dateRangeFault } from '../../services/documents/DocumentFilterValues'
import type { DocumentListController } from '../../shared/documents/DocumentListController'
import { useController, useControllerState } from '../../state/hooks'
import { ButtonPair } from '../../ui_kit/buttons/ButtonPair'
import { DialogFooter } from '../../ui_kit/dialogs/DialogFooter'
import { AppTextField } from '../../ui_kit/fields/AppTextField'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import { AdvancedDocumentFilterForm } from './AdvancedDocumentFilterForm'
import styles from './AdvancedDocumentFilterSheet.module.css'
import { AdvancedFilterController } from './AdvancedFilterController'

/** The tablet's filter, which lies over the list. */
export function AdvancedDocumentFilterSheet({ list }: { list: DocumentListController }) {
  const t = useTexts()
  const filter = useController(() => new AdvancedFilterController(list.state.filter))
  const [keyword, setKeyword] = useState(list.state.typedKeyword)
  const values = useControllerState(filter)
  const search = () => list.panelApplied(values, keyword)

  // The button that opened it is out of reach while it is there.
  const panel = useRef<HTMLElement>(null)
  useEffect(() => {
    const opener = document.activeElement as HTMLElement | null
    panel.current?.focus({ preventScroll: true })
    // Later, or the Enter key that closed it would press the button as well.
    return () => void setTimeout(() => opener?.focus({ preventScroll: true }))
  }, [])

  return (
    <section ref={panel} className={styles.panel} aria-label={t('text_filter')} tabIndex={-1}>
      <header className={styles.header}>
        <AppTextField
          hint={t('hint_search_document')}
          searchIcon="start"
          value={keyword}
          onChange={setKeyword}
          onSubmit={search}
        />
        <button type="button" onClick={() => list.filterToggled()}>
          {t('cancel')}
        </button>
      </header>
      <AdvancedDocumentFilterForm list={list} filter={filter} />
      <DialogFooter>
        <ButtonPair
          cancelLabel={t('delete_filter')}
          confirmLabel={t('search_now')}
          canConfirm={dateRangeFault(values) === null}
          onCancel={() => list.panelCleared()}
          onConfirm={search}
        />
      </DialogFooter>
    </section>
  )
}
