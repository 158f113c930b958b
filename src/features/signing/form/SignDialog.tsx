import { chooseTemplate } from '../../../shared/templates/TemplateSheet'
import { FormDialog } from '../../../ui_kit/forms/FormDialog'
import type { ScreenProps } from '../../../ui_kit/navigator/routes'
import { SigningFields } from './SigningFields'
import { useSigning } from './useSigning'

/** The form in which people sign or reject texts. It closes without a question, because the typed comment is kept. */
export function SignDialog({ args, close }: ScreenProps<'SignDialog' | 'SignAllSheet'>) {
  const { form, title, buttons } = useSigning(args, close)
  const choose = async () => {
    const template = await chooseTemplate(0, form.state.comment)
    if (template) form.commentChanged(template.name)
  }
  return (
    <FormDialog title={title} isChanged={false} {...buttons}>
      <SigningFields form={form} onChooseTemplate={choose} />
    </FormDialog>
  )
}
