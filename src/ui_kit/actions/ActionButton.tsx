import { PrimaryButton } from '../buttons/PrimaryButton'
import { useTexts } from '../texts/LanguageController'
import { type Action, labelOf } from './Action'

export function ActionButton<Subject>({ action, subject }: ActionButtonProps<Subject>) {
  const t = useTexts()
  const { icon: Icon, look = 'tinted' } = action
  return (
    <PrimaryButton look={look} disabled={action.isResting?.(subject)} onClick={() => action.run(subject)}>
      <Icon size={20} aria-hidden />
      {t(labelOf(action, subject))}
    </PrimaryButton>
  )
}

interface ActionButtonProps<Subject> {
  action: Action<Subject>
  subject: Subject
}
