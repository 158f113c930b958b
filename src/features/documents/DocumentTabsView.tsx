import { useEffect, useRef } from 'react'
import { type DocumentListController, listKey } from '../../shared/documents/DocumentListController'
import { useControllerState } from '../../state/hooks'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import styles from './DocumentTabsView.module.css'

/** The statuses of documents as tabs, and the groups of the chosen one as chips below them. */
export function DocumentTabsView({ list }: { list: DocumentListController }) {
  const t = useTexts()
  const { documentTypeId, groupId, statusFilter } = useControllerState(list)
  const { totals } = useControllerState(list.documents)
  const labelOf = (name: string, typeId: number, group: number | null) => {
    const total = totals.get(listKey(typeId, group))
    return total === undefined ? name : `${name} (${total})`
  }
  const tabs = statusFilter.statusDocument.map(({ typeId, name, groupDocument }) => ({
    id: typeId,
    label: groupDocument.length > 0 ? name : labelOf(name, typeId, null),
  }))
  const shownTab = statusFilter.statusDocument.find(({ typeId }) => typeId === documentTypeId)
  const groups = (shownTab?.groupDocument ?? []).map(({ sysCatId, name }) => ({
    id: sysCatId,
    label: labelOf(name ?? '', documentTypeId, sysCatId),
  }))
  return (
    <>
      <ChoiceStrip
        className={styles.tabs}
        label={t('list_document')}
        choices={tabs}
        chosenId={documentTypeId}
        onChoose={(id) => id !== null && list.tabSelected(id)}
      />
      <ChoiceStrip
        className={styles.chips}
        label={t('documentGroups')}
        choices={groups}
        chosenId={groupId}
        onChoose={(id) => list.tabSelected(documentTypeId, id)}
      />
    </>
  )
}

/** Scrolls sideways, and keeps the chosen one in view. */
function ChoiceStrip({ choices, chosenId, label, className, onChoose }: ChoiceStripProps) {
  const strip = useRef<HTMLElement>(null)
  const chosenLabel = choices.find(({ id }) => id === chosenId)?.label
  useEffect(() => {
    const button = strip.current?.querySelector('[aria-pressed="true"]')
    button?.scrollIntoView({ behavior: 'smooth', block: 'nearest', inline: 'center' })
  }, [chosenLabel])
  if (choices.length === 0) return null
  return (
    <nav ref={strip} aria-label={label} className={className}>
      {choices.map(({ id, label }) => (
        <button key={id} type="button" aria-pressed={id === chosenId} onClick={() => onChoose(id)}>
          {label}
        </button>
      ))}
    </nav>
  )
}

interface ChoiceStripProps {
  choices: readonly { readonly id: number | null; readonly label: string }[]
  chosenId: number | null
  /** For screen readers. */
  label: string
  className: string | undefined
  onChoose(id: number | null): void
}
