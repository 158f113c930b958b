import { hasNewVersion } from '../../platform/newVersion'
import { askConfirmation } from '../dialogs/ConfirmDialog'
import { showNotice } from '../dialogs/NoticeDialog'
import { translate } from '../texts/LanguageController'
import { stillHere } from './stillHere'

/**
 * Tells the person that code which loads on first use has failed to load. Shows nothing if they have opened another
 * page while this function asked for the newest version.
 */
export async function showLoadFailed() {
  const isStillHere = stillHere()
  const isOutdated = await hasNewVersion()
  if (isStillHere()) void tellLoadFailed(isOutdated)
}

/** With `isOutdated`, a newer version has replaced the code, so only a reload helps. */
export const tellLoadFailed = (isOutdated: boolean) =>
  isOutdated ? askToReload() : showNotice(translate('load_failed'))

export async function askToReload() {
  // People can also stay, for example to finish a form or to copy what they have typed.
  const wantsReload = await askConfirmation({
    title: translate('notify_lable'),
    message: translate('new_version'),
    cancelLabel: translate('close'),
    confirmLabel: translate('reload_page'),
  })
  if (wantsReload) location.reload()
}
