import { titleForTicked } from '../../../shared/signlists/titleForTicked'
import type { SignOutcome } from '../../../shared/signtext/TextToOpen'
import { useController, useControllerState, useNotices } from '../../../state/hooks'
import { useLayout } from '../../../ui_kit/look/useLayout'
import { useLostByReload } from '../../../ui_kit/navigator/useUnsaved'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import { SigningController } from './SigningController'
import { confirmLabelOf, isRejection, type ToSign, titleOf, wayFor } from './ToSign'

/** Returns the form, with the title and the two buttons for the frame around it. */
export function useSigning(toSign: ToSign, close: (outcome?: SignOutcome) => void) {
  const t = useTexts()
  const layout = useLayout()
  const form = useController(
    () => new SigningController(toSign),
    (form) => form.started(),
  )
  useNotices(form, ({ outcome }) => close(outcome))
  const { signType, comment } = useControllerState(form)
  const { files } = useControllerState(form.files)
  useLostByReload(comment !== '' || files.length > 0)
  const found = useControllerState(form.ways).value ?? []

  const confirmLabel = confirmLabelOf(toSign, layout)
  const rejectsOne = isRejection(toSign) && form.detail !== null
  return {
    form,
    title: 'textIds' in toSign ? titleForTicked(toSign.type) : t(titleOf(toSign)),
    buttons: {
      isRejection: form.canRejectHere,
      cancelLabel: t(form.canRejectHere ? 'reject' : 'cancel_template'),
      onCancel: form.canRejectHere ? () => form.rejectRequested() : () => close(),
      confirmLabel: confirmLabel && t(confirmLabel),
      canConfirm: isRejection(toSign) || wayFor(toSign, signType, found) !== null,
      onConfirm: () => (rejectsOne ? form.rejectRequested() : form.signRequested()),
    },
  }
}
