import { useDraft } from '../../state/drafts'
import { useControllerState } from '../../state/hooks'
import type { FormController } from './FormController'

/**
 * All that the person has changed in a form is there again, when the session expires before it is sent:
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
