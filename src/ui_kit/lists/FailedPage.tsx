import { RotateCw } from 'lucide-react'
import { EmptyDataView } from '../empty/EmptyDataView'
import { useTexts } from '../texts/LanguageController'

export function FailedPage({ message, onRetry }: { message?: string | undefined; onRetry(): void }) {
  const t = useTexts()
  return (
    <EmptyDataView
      message={message ?? t('error_data')}
      action={{ label: t('retry'), icon: RotateCw, run: onRetry }}
    />
  )
}
