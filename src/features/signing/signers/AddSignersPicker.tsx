import { PenLine, UserRoundPlus } from 'lucide-react'
import { useController, useControllerState } from '../../../state/hooks'
import { PrimaryButton } from '../../../ui_kit/buttons/PrimaryButton'
import { DialogFooter } from '../../../ui_kit/dialogs/DialogFooter'
import { EmptyDataView } from '../../../ui_kit/empty/EmptyDataView'
import type { ScreenProps } from '../../../ui_kit/navigator/routes'
import { useBackStep } from '../../../ui_kit/navigator/useBackStep'
import { useUnsaved } from '../../../ui_kit/navigator/useUnsaved'
import { SheetOrDialog } from '../../../ui_kit/sheets/SheetOrDialog'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import { StaffSearchView } from '../people/StaffSearchView'
import { AddSignersController } from './AddSignersController'
import styles from './AddSignersPicker.module.css'
import { SignerGroupEditor } from './SignerGroupEditor'
import { membersOf } from './signerSteps'

/** Adds signers to a text, and changes the order of those who still have to sign. */
export function AddSignersPicker({ args, close }: ScreenProps<'AddSignersPicker'>) {
  const t = useTexts()
  const order = useController(() => new AddSignersController(args))
  const { steps, isSearching } = useControllerState(order)
  const signers = steps.flatMap(membersOf)
  useBackStep(isSearching, () => order.searchShown(false))
  useUnsaved(order.hasChanges)

  if (isSearching) {
    return (
      <SheetOrDialog title={t('add_people_sign')} hasBack tabletWidth="65%">
        <StaffSearchView
          picker="signers"
          note={t('find_and_select_user_sign')}
          takenIds={signers.map(({ empVhrId }) => empVhrId)}
          onPick={(person) => order.personPicked(person)}
        />
      </SheetOrDialog>
    )
  }
  return (
    <SheetOrDialog title={t('update_list_signer')} tabletWidth="65%">
      <div className={styles.head}>
        <PenLine size={20} aria-hidden />
        <h3>
          {t('sign_lable')} ({signers.length})
        </h3>
        <div>
          <PrimaryButton look="tinted" onClick={() => order.searchShown(true)}>
            <UserRoundPlus size={20} aria-hidden />
            {t('add_new')}
          </PrimaryButton>
        </div>
      </div>
      {steps.length > 0 ? (
        <SignerGroupEditor order={order} />
      ) : (
        <div className={styles.empty}>
          <EmptyDataView message={t('empty_data')} />
        </div>
      )}
      <DialogFooter>
        <PrimaryButton
          disabled={!order.hasChanges}
          onClick={async () => (await order.sendRequested()) && close(true)}
        >
          {t('confirm')}
        </PrimaryButton>
      </DialogFooter>
    </SheetOrDialog>
  )
}
