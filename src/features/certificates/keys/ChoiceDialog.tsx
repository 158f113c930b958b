import { type ReactNode, useId, useState } from 'react'
import { formatDateText } from '../../../models/dates'
import type { UserCertModel } from '../../../services/certificates/UserCaCertificates'
import { FormDialog } from '../../../ui_kit/forms/FormDialog'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import styles from './ChoiceDialog.module.css'

/** One certificate or seal is chosen from cards. Those that can't be say why. */
export function ChoiceDialog<Item>({
  title,
  note,
  confirmLabel,
  items,
  cardOf,
  onConfirm,
}: ChoiceDialogProps<Item>) {
  const t = useTexts()
  const name = useId()
  const [chosen, setChosen] = useState<Item | null>(null)
  return (
    <FormDialog
      title={title}
      isChanged={false}
      cancelLabel={t('escape')}
      confirmLabel={confirmLabel}
      canConfirm={chosen !== null}
      onConfirm={() => chosen !== null && onConfirm(chosen)}
    >
      {note && <p className={styles.introduction}>{note}</p>}
      <div role="radiogroup" aria-label={title} className={styles.cards}>
        {items.map((item, index) => {
          const { title, lines, note } = cardOf(item)
          const isBlocked = note?.blocks ?? false
          return (
            // biome-ignore lint/suspicious/noArrayIndexKey: nothing moves while somebody chooses
            <div key={index} className={styles.card} data-blocked={isBlocked || undefined}>
              <label>
                <strong>{title}</strong>
                <input
                  type="radio"
                  name={name}
                  checked={item === chosen}
                  disabled={isBlocked}
                  onChange={() => setChosen(item)}
                />
                {lines.map((line) => (
                  <span key={line}>{line}</span>
                ))}
              </label>
              {note && (
                <p className={styles.note} data-blocks={isBlocked || undefined}>
                  {note.text}
                  {note.action}
                </p>
              )}
            </div>
          )
        })}
      </div>
    </FormDialog>
  )
}

interface ChoiceDialogProps<Item> {
  title: string
  /** What the choice leads to, or that there is none. */
  note?: string | undefined
  confirmLabel: string
  items: readonly Item[]
  cardOf(item: Item): ChoiceCard
  onConfirm(item: Item): unknown
}

interface ChoiceCard {
  readonly title: string
  readonly lines: readonly string[]
  readonly note?: {
    readonly text: string
    /** It can't be chosen. */
    readonly blocks: boolean
    readonly action?: ReactNode
  }
}

/** What tells a certificate of Intrust from the others. */
export function useCertificateCard() {
  const t = useTexts()
  return ({ issuedTo, certificateNumber, validFrom, validTo, caType }: UserCertModel): ChoiceCard => ({
    title: issuedTo.toUpperCase(),
    lines: [
      certificateNumber,
      `${t('valid_from')} ${formatDateText('dd/MM/yyyy', validFrom)} ${t('valid_to')} ${formatDateText('dd/MM/yyyy', validTo)}`,
      `${t('intrust_ca_type')}: ${certificateKind(caType)}`,
    ],
  })
}

export const certificateKind = (caType: number | null) => ({ 1: 'CN', 2: 'CN-TC' })[caType ?? 0] ?? 'N/A'
