import { useState } from 'react'
import type { DocumentListController } from '../../services/documents/DocumentListController'
import { useController, useControllerState } from '../../state/hooks'
import { ButtonPair } from '../../ui_kit/buttons/ButtonPair'
import { AppTextField } from '../../ui_kit/fields/AppTextField'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import { AdvancedDocumentFilterForm } from './AdvancedDocumentFilterForm'
import styles from './AdvancedDocumentFilterSheet.module.css'
import { AdvancedFilterController } from './AdvancedFilterController'
import buttonStyles from './filterButtons.module.css'

/** The tablet's filter, which lies over the list. */
export function AdvancedDocumentFilterSheet({ list }: { list: DocumentListController }) {
  const t = useTexts()
  const filter = useController(() => new AdvancedFilterController(list.state.filter))
  const [keyword, setKeyword] = useState(list.state.typedKeyword)
  useControllerState(filter)
  return (
    <section ref={takeFocus} className={styles.panel} aria-label={t('text_filter')} tabIndex={-1}>
      <header className={styles.header}>
        <AppTextField
          hint={t('hint_search_document')}
          searchIcon="start"
          value={keyword}
          onChange={setKeyword}
        />
        <button type="button" onClick={() => list.filterToggled()}>
          {t('cancel')}
        </button>
      </header>
      <AdvancedDocumentFilterForm list={list} filter={filter} />
      <footer className={buttonStyles.buttons}>
        <ButtonPair
          cancelLabel={t('delete_filter')}
          confirmLabel={t('search_now')}
          canConfirm={filter.dateRangeFault === null}
          onCancel={() => list.panelCleared()}
          onConfirm={() => list.panelApplied(filter.state, keyword)}
        />
      </footer>
    </section>
  )
}

/** The button that opened it is out of reach now. */
const takeFocus = (panel: HTMLElement | null) => panel?.focus({ preventScroll: true })
