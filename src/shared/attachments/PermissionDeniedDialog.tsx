import { NoticeDialog } from '../../ui_kit/dialogs/NoticeDialog'
import { navigation } from '../../ui_kit/navigator/NavigationService'
import { useTexts } from '../../ui_kit/texts/LanguageController'

export const showPermissionDenied = () => navigation.show(() => <PermissionDeniedDialog />)

/** Explains how to allow access again, because a page can't open the settings of its browser. */
export function PermissionDeniedDialog() {
  const t = useTexts()
  return <NoticeDialog title={t('permission_denied')}>{t('permission_content')}</NoticeDialog>
}
