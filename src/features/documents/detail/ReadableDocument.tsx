import { type ReactNode, useState } from 'react'
import { type Refusal, refusalOf } from '../../../network/refusalOf'
import type { DocumentDetail } from '../../../services/documents/DocumentDetail'
import { unreadable } from '../../../services/sign/SignRepository'
import { useControllerState } from '../../../state/hooks'
import type { Loaded } from '../../../state/Loaded'
import { EmptyDataView } from '../../../ui_kit/empty/EmptyDataView'
import { useTexts } from '../../../ui_kit/texts/LanguageController'

/** Shows a document. If the person may not read it, or no longer, the bank's message replaces all its parts. */
export function ReadableDocument({ info, children }: { info: Loaded<DocumentDetail>; children: ReactNode }) {
  const t = useTexts()
  const { status, error } = useControllerState(info)
  const [lastRefusal, setLastRefusal] = useState<Refusal | null>(null)
  // The last refusal counts until the bank has answered again.
  const refusal = status === 'ready' ? null : (refusalOf(error) ?? lastRefusal)
  if (refusal?.code !== lastRefusal?.code) setLastRefusal(refusal)
  if (!refusal || !unreadable.includes(refusal.code)) return children
  return <EmptyDataView message={refusal.message || t('no_permission_detail')} />
}
