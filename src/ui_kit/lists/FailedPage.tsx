import { RotateCw } from 'lucide-react'
import { EmptyDataView } from '../empty/EmptyDataView'
import { useTexts } from '../texts/LanguageController'

/** Says that a page or list has failed to load, with a button to try again. */
export function FailedPage({ message, onRetry }: { message?: string | undefined; onRetry(): void }) {
  const t = useTexts()
  return (
    <EmptyDataView
      message={message ?? t('error_data')}
      action={{ label: t('retry'), icon: RotateCw, run: onRetry }}
    />
  )
}
