import { Signature, X } from 'lucide-react'
import { useEffect } from 'react'
import { formatListDate } from '../../models/dates'
import { urgencyOf } from '../../services/documents/urgency'
import type { DigitalSignModel } from '../../services/sign/DigitalSignModel'
import { SignList } from '../../services/sign/SignList'
import { UrgencyTag } from '../../shared/documents/UrgencyTag'
import { useControllerState } from '../../state/hooks'
import { IconButton } from '../../ui_kit/buttons/IconButton'
import { PrimaryButton } from '../../ui_kit/buttons/PrimaryButton'
import { RemoveButton } from '../../ui_kit/buttons/RemoveButton'
import { DialogFooter } from '../../ui_kit/dialogs/DialogFooter'
import { EmptyDataView } from '../../ui_kit/empty/EmptyDataView'
import { NamedScreen } from '../../ui_kit/navigator/NamedScreen'
import { navigation } from '../../ui_kit/navigator/NavigationService'
import { useBackStep } from '../../ui_kit/navigator/useBackStep'
import { LabelValueRow } from '../../ui_kit/rows/LabelValueRow'
import { ViewDetailButton } from '../../ui_kit/rows/ViewDetailButton'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import type { SignListController } from './SignListController'
import styles from './TickedTexts.module.css'

/** The ticked texts, beside the list on tablets. Below them are the button and the form for signing. */
export function TickedTexts({ selection, onSign, onSigned, onLeave }: TickedTextsProps) {
  const t = useTexts()
  const { toSign } = useControllerState(selection)
  const { rows } = useControllerState(selection.ticked)
  useBackStep(toSign !== null, () => selection.signed())
  // On a small window, this panel disappears when people go back to the list. Then close its form, so that they can
  // tick other texts.
  useEffect(() => () => void selection.signed(), [selection])
  return (
    <div className={styles.pane}>
      <header className={styles.header}>
        <h2>
          {t('list_digital_sign_selected')} ({rows.length})
        </h2>
        <IconButton icon={X} label={t('close')} onClick={onLeave} />
      </header>
      <div className={styles.texts} data-empty={rows.length === 0 || undefined}>
        {rows.map((text) => (
          <TickedCard key={text.textId} selection={selection} text={text} />
        ))}
        {rows.length === 0 && (
          <EmptyDataView message={t('list_empty')} detail={t('please_select_the_text_to_manipulate')} />
        )}
      </div>
      {toSign ? (
        <NamedScreen
          name="SignAllSheetHost"
          args={toSign}
          close={async (outcome) => (await selection.signed(outcome)) && onSigned()}
        />
      ) : (
        <DialogFooter>
          <PrimaryButton disabled={rows.length === 0} onClick={onSign}>
            <Signature size={20} aria-hidden />
            {t('sign_all')}
          </PrimaryButton>
        </DialogFooter>
      )}
    </div>
  )
}

interface TickedTextsProps {
  selection: SignListController
  onSign(): void
  /** Called when all ticked texts were signed. */
  onSigned(): void
  onLeave(): void
}

function TickedCard({ selection, text }: { selection: SignListController; text: DigitalSignModel }) {
  const t = useTexts()
  const { toSign } = useControllerState(selection)
  const { tabId: type } = useControllerState(selection.list)
  const { textId, title, priorityId, receiveDate } = text
  return (
    <article className={styles.card}>
      <header>
        <h3>
          <span>{textId} - </span>
          {title}
        </h3>
        {urgencyOf(priorityId) === 'express' && <UrgencyTag priorityId={priorityId} />}
        <RemoveButton
          name={`${textId}`}
          disabled={toSign !== null}
          onRemove={() => selection.ticked.toggle(text)}
        />
      </header>
      <ViewDetailButton
        onView={() => navigation.showNamed('/DetailSignScreen', { textId, type, readOnly: true })}
      >
        <LabelValueRow label={t('abstract')} value={title} />
        {type !== SignList.promulgation && receiveDate && (
          <LabelValueRow label={t('receive_date')} value={formatListDate(receiveDate)} />
        )}
        <LabelValueRow label={t('last_signer')} value={text.signFinalEmpName} />
        <LabelValueRow label={t('from_signer')} value={text.officeSenderNameVof2} />
      </ViewDetailButton>
    </article>
  )
}
