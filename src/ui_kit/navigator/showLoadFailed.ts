import { hasNewVersion } from '../../platform/newVersion'
import { showNotice } from '../dialogs/NoticeDialog'
import { translate } from '../texts/LanguageController'

/** Something that the application loads on first use did not come. */
export async function showLoadFailed() {
  if (!(await hasNewVersion())) return showNotice(translate('load_failed'))
  const reload = { buttonLabel: translate('reload_page'), onAccept: () => location.reload() }
  return showNotice(translate('new_version'), reload)
}
