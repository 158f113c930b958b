import { type ReactNode, useState } from 'react'
import { type Refusal, refusalOf } from '../../../network/refusalOf'
import type { DocumentDetail } from '../../../services/documents/DocumentDetail'
import { unreadable } from '../../../services/sign/SignRepository'
import { useControllerState } from '../../../state/hooks'
import type { Loaded } from '../../../state/Loaded'
import { EmptyDataView } from '../../../ui_kit/empty/EmptyDataView'
import { useTexts } from '../../../ui_kit/texts/LanguageController'

/** Shows a document. If the person may not read it, or not any more, they only see the bank's message. */
export function ReadableDocument({ info, children }: { info: Loaded<DocumentDetail>; children: ReactNode }) {
  const t = useTexts()
  const { status, error } = useControllerState(info)
  const [lastRefusal, setLastRefusal] = useState<Refusal | null>(null)
  // While the document is loading again, the last refusal still counts.
  const refusal = status === 'ready' ? null : (refusalOf(error) ?? lastRefusal)
  if (refusal?.code !== lastRefusal?.code) setLastRefusal(refusal)
  if (!refusal || !unreadable.includes(refusal.code)) return children
  return <EmptyDataView message={refusal.message || t('no_permission_detail')} />
}
