import { useDraft } from '../../state/drafts'
import { useControllerState } from '../../state/hooks'
import type { FormController } from './FormController'

/**
 * Keeps what the person has changed in a form. If the session expires before it is sent, `restore` gets it back after
 * the next sign-in:
 *
 *   useFormDraft(`opinion ${textId}`, form)
 */
export function useFormDraft<Values extends object>(
  name: string,
  form: FormController<Values>,
  restore: (changes: Partial<Values>) => void = form.restored,
) {
  const { isChanged } = useControllerState(form)
  useDraft(name, isChanged && form.changes, restore)
}
