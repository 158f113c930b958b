import { appVersion, deviceOs } from '../../platform/device'
import { isCancelled } from '../../platform/isCancelled'
import { Logger } from '../../platform/Logger'
import { AppVersionRepository } from '../../services/version/AppVersionRepository'
import { StateController } from '../../state/StateController'
import { isTabletLayout } from '../../ui_kit/look/layout'

/** Compares the installed version with the published one. Until there is an answer, the status is `loading`. */
export class AppVersionController extends StateController<AppVersionState, 'updateNeeded'> {
  constructor(
    private readonly versions = new AppVersionRepository(),
    private readonly installed = appVersion,
  ) {
    super({
      status: 'loading',
      needsUpdate: false,
      hasNewer: false,
      currentVersion: installed,
      latestVersion: '',
      note: '',
      appLink: '',
    })
  }

  checkRequested = this.latest(async (signal): Promise<void> => {
    try {
      const latest = await this.versions.currentVersion(deviceKind(), this.installed, signal)
      const hasNewer = versionNumber(this.installed) < versionNumber(latest.versionName)
      const needsUpdate = hasNewer && latest.isUpdate === 1
      const { versionName: latestVersion, note, appLink } = latest
      this.emit({ status: 'success', needsUpdate, hasNewer, latestVersion, note, appLink })
      if (needsUpdate) this.notify('updateNeeded')
    } catch (error) {
      Logger.error('AppVersionController', error)
      // Every sign-in cancels all running calls. If the sign-in fails, this page stays open and still needs the answer.
      // So ask again.
      if (isCancelled(error) && !signal.aborted) await this.checkRequested()
    }
  })
}

export interface AppVersionState {
  readonly status: 'loading' | 'success'
  /** The bank requires the update. */
  readonly needsUpdate: boolean
  readonly hasNewer: boolean
  readonly currentVersion: string
  readonly latestVersion: string
  readonly note: string
  readonly appLink: string
}

/** Joins all digits, because the bank compares versions in this way: 1.2.10 counts as newer than 1.3.0. */
function versionNumber(version: string) {
  const digits = version.replaceAll('.', '')
  return /^\d+$/.test(digits) ? Number(digits) : 0
}

function deviceKind() {
  if (deviceOs() === 'android') return isTabletLayout() ? 'tablet' : 'mobileAndroid'
  return isTabletLayout() ? 'ipad' : 'mobileIos'
}
