import { hasNewVersion } from '../../platform/newVersion'
import { askConfirmation } from '../dialogs/ConfirmDialog'
import { showNotice } from '../dialogs/NoticeDialog'
import { translate } from '../texts/LanguageController'

/** Tells the person that code which loads on first use has failed to load. */
export async function showLoadFailed() {
  if (!(await hasNewVersion())) return showNotice(translate('load_failed'))
  // People can also stay, for example to finish a form or to copy what they have typed.
  const wantsReload = await askConfirmation({
    title: translate('notify_lable'),
    message: translate('new_version'),
    cancelLabel: translate('close'),
    confirmLabel: translate('reload_page'),
  })
  if (wantsReload) location.reload()
}
