import { useDraft } from '../../state/drafts'
import { useControllerState } from '../../state/hooks'
import type { FormController } from './FormController'

/**
 * Keeps what the person has changed in a form. If the session expires before the form is sent, `restore` receives these
 * changes after the next sign-in:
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
