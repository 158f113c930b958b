import { useTexts } from '../texts/LanguageController'
import { NoticeDialog } from './NoticeDialog'

/** Tells people that their session has expired. The only button leads to the sign-in page. */
export function ExpiredSessionDialog({ onAccept }: { onAccept(): void }) {
  const t = useTexts()
  return <NoticeDialog onAccept={onAccept}>{t('expired_session')}</NoticeDialog>
}
