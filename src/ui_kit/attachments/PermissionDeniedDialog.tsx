import { NoticeDialog } from '../dialogs/NoticeDialog'
import { navigation } from '../navigator/NavigationService'
import { useTexts } from '../texts/LanguageController'

export const showPermissionDenied = () => navigation.show(() => <PermissionDeniedDialog />)

/** Tells how to allow it again: no page can open the settings of its browser. */
export function PermissionDeniedDialog() {
  const t = useTexts()
  return <NoticeDialog title={t('permission_denied')}>{t('permission_content')}</NoticeDialog>
}
