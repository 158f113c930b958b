import { type ReactNode, useId, useState } from 'react'
import { formatDateText } from '../../../models/dates'
import { equal } from '../../../models/equality'
import type { UserCertModel } from '../../../services/certificates/UserCaCertificates'
import { FormDialog } from '../../../ui_kit/forms/FormDialog'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import styles from './ChoiceDialog.module.css'

/** Lets people choose a certificate or seal. Cards that can't be chosen say why. */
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
  const [choice, setChoice] = useState<Item | null>(null)
  const cards = items.map((item) => ({ item, ...cardOf(item) }))
  // After the items have been reloaded, the chosen one may be missing or blocked.
  const chosen = cards.find(({ item, note }) => equal(item, choice) && !note?.blocks)?.item
  return (
    <FormDialog
      title={title}
      isChanged={false}
      cancelLabel={t('escape')}
      confirmLabel={confirmLabel}
      canConfirm={chosen !== undefined}
      onConfirm={() => chosen !== undefined && onConfirm(chosen)}
    >
      {note && <p className={styles.introduction}>{note}</p>}
      <div role="radiogroup" aria-label={title} className={styles.cards}>
        {cards.map(({ item, title, lines, note, footer }, index) => {
          const isBlocked = note?.blocks ?? false
          return (
            // biome-ignore lint/suspicious/noArrayIndexKey: the order never changes while people choose
            <div key={index} className={styles.card} data-blocked={isBlocked || undefined}>
              <label>
                <strong>{title}</strong>
                <input
                  type="radio"
                  name={name}
                  checked={item === chosen}
                  disabled={isBlocked}
                  onChange={() => setChoice(item)}
                />
                {lines.map((line, place) => (
                  // biome-ignore lint/suspicious/noArrayIndexKey: the lines never change their order
                  <span key={place}>{line}</span>
                ))}
              </label>
              {note && (
                <p className={styles.note} data-blocks={isBlocked || undefined}>
                  {note.text}
                  {note.action}
                </p>
              )}
              {footer}
            </div>
          )
        })}
      </div>
    </FormDialog>
  )
}

interface ChoiceDialogProps<Item> {
  title: string
  /** Explains the choice, or says that there is nothing to choose. */
  note?: string | undefined
  confirmLabel: string
  items: readonly Item[]
  cardOf(item: Item): ChoiceCard
  onConfirm(item: Item): unknown
}

interface ChoiceCard {
  readonly title: string
  readonly lines: readonly ReactNode[]
  readonly note?: {
    readonly text: string
    /** Whether the item can't be chosen. */
    readonly blocks: boolean
    readonly action?: ReactNode
  }
  readonly footer?: ReactNode
}

/** Describes a certificate on a card. Cloud certificates show their issuer, and those of Intrust their kind. */
export function useCertificateCard() {
  const t = useTexts()
  return (certificate: UserCertModel): ChoiceCard => {
    const { issuedTo, certificateNumber, supplier, caType, isOfCloud } = certificate
    const [from, to] = [certificate.validFrom, certificate.validTo].map((day) =>
      formatDateText('dd/MM/yyyy', day),
    )
    return {
      title: issuedTo.toUpperCase(),
      lines: [
        certificateNumber,
        `${t('valid_from')} ${from} ${t('valid_to')} ${to}`,
        isOfCloud ? `${t('grant_by')}: ${supplier}` : `${t('intrust_ca_type')}: ${certificateKind(caType)}`,
      ],
    }
  }
}

export const certificateKind = (caType: number | null) => ({ 1: 'CN', 2: 'CN-TC' })[caType ?? 0] ?? 'N/A'
