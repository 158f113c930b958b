import { UserRoundPlus } from 'lucide-react'
import { useDraft } from '../../../state/drafts'
import { useController, useControllerState } from '../../../state/hooks'
import { PrimaryButton } from '../../../ui_kit/buttons/PrimaryButton'
import { RemoveButton } from '../../../ui_kit/buttons/RemoveButton'
import { DialogFooter } from '../../../ui_kit/dialogs/DialogFooter'
import { CharLimitedField } from '../../../ui_kit/fields/CharLimitedField'
import { askToLose } from '../../../ui_kit/navigator/askToLose'
import type { ScreenProps } from '../../../ui_kit/navigator/routes'
import { useBackStep } from '../../../ui_kit/navigator/useBackStep'
import { useUnsaved } from '../../../ui_kit/navigator/useUnsaved'
import { SheetOrDialog } from '../../../ui_kit/sheets/SheetOrDialog'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import { FlashSignController } from './FlashSignController'
import styles from './FlashSignDelegatePicker.module.css'
import { StaffRow } from './StaffRow'
import { StaffSearchView } from './StaffSearchView'

export function FlashSignDelegatePicker({ args, close }: ScreenProps<'FlashSignDelegatePicker'>) {
  const t = useTexts()
  const flashSign = useController(() => new FlashSignController(args.text))
  const state = useControllerState(flashSign)
  const { step, people, comment, hasPicked } = state
  const isSearch = step === 'search'
  const hasBack = !isSearch || hasPicked
  const isFilledIn = comment !== '' || people.length > 0
  useBackStep(hasBack, () => {
    if (isSearch) return flashSign.stepChanged('handover')
    const leave = () => flashSign.startedOver()
    return isFilledIn ? askToLose({ leave }) : leave()
  })
  useDraft(`flash signers ${args.text.textId}`, isFilledIn && state, flashSign.restored)
  useUnsaved(isFilledIn)

  return (
    <SheetOrDialog title={t('swap_flash_sign')} hasBack={hasBack} tabletWidth="65%">
      {isSearch ? (
        <StaffSearchView
          picker="flash signers"
          note={t('find_and_select_user_flash_sign')}
          takenIds={[...args.flashSignerIds, ...people.map(({ staffId }) => staffId)]}
          onPick={(person) => flashSign.personPicked(person)}
        />
      ) : (
        <>
          <Handover flashSign={flashSign} />
          <DialogFooter>
            <PrimaryButton
              disabled={people.length === 0}
              onClick={async () => (await flashSign.sendRequested()) && close(true)}
            >
              {t('confirm')}
            </PrimaryButton>
          </DialogFooter>
        </>
      )}
    </SheetOrDialog>
  )
}

function Handover({ flashSign }: { flashSign: FlashSignController }) {
  const t = useTexts()
  const { people, comment } = useControllerState(flashSign)
  return (
    <div className={styles.handover}>
      <h3>{t('user_flash_sign_label')}</h3>
      <ul>
        {people.map((person) => (
          <li key={person.staffId}>
            <StaffRow person={person} />
            <RemoveButton name={person.fullName} onRemove={() => flashSign.personRemoved(person)} />
          </li>
        ))}
      </ul>
      <button type="button" className={styles.add} onClick={() => flashSign.stepChanged('search')}>
        <UserRoundPlus size={20} aria-hidden />
        {t('add_new')}
      </button>
      <CharLimitedField
        label={t('opinion_received_document')}
        hint={t('hint_comment_sign')}
        lines={6}
        maxLength={2000}
        value={comment}
        onChange={(text) => flashSign.commentChanged(text)}
      />
    </div>
  )
}
