import { hasNewVersion } from '../../platform/newVersion'
import { showNotice } from '../dialogs/NoticeDialog'
import { translate } from '../texts/LanguageController'

/** Tells the person that code which loads on first use has failed to load. */
export async function showLoadFailed() {
  if (!(await hasNewVersion())) return showNotice(translate('load_failed'))
  const reload = { buttonLabel: translate('reload_page'), onAccept: () => location.reload() }
  return showNotice(translate('new_version'), reload)
}
