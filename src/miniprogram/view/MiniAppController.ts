import packageDigests from 'virtual:package-digests'
import { sha256 } from '@noble/hashes/sha2.js'
import { bytesToHex } from '@noble/hashes/utils.js'
import { openScriptContext } from '../../platform/scriptContext'
import { StateController } from '../../state/StateController'
import type { TextKey } from '../../ui_kit/texts/keys'
import { registerChannels } from '../channels/channels'
import { MiniAppHost } from '../host/MiniAppHost'
import { windowMetrics } from '../host/windowMetrics'
import { withFloodWatch } from '../host/withFloodWatch'
import { MiniAppPageState } from '../protocol/MiniAppPageState'
import { registerElements } from '../renderer/elements'
import { NavigatorStage } from './NavigatorStage'

/** Starts a mini-program, and ends it with its screen. */
export class MiniAppController extends StateController<MiniAppState> {
  readonly stage = new NavigatorStage()
  #host: MiniAppHost | null = null

  constructor(
    private readonly packageBytes: Uint8Array | null,
    private readonly initParams: object,
  ) {
    super({ firstPage: null, failure: null })
    registerElements()
    registerChannels()
    this.own(() => this.#host?.dispose())
  }

  startRequested = this.latest(async () => {
    this.#host?.dispose()
    this.emit({ firstPage: null, failure: null })
    const fail = (failure: TextKey) => {
      if (host.ending.aborted) return
      host.dispose()
      this.emit({ firstPage: null, failure })
    }
    const openContext = withFloodWatch(openScriptContext, () => fail('parley_stopped'))
    const host = new MiniAppHost(this.stage, openContext)
    this.#host = host
    try {
      await host.loadPackage(await known(this.packageBytes))
      const firstPage = new MiniAppPageState(host)
      host.navigator.firstPageShown(firstPage)
      this.emit({ firstPage })
      await host.start(this.initParams, windowMetrics())
    } catch (error) {
      if (host.ending.aborted) return
      fail('error_data')
      StateController.observer?.failed(this, error)
    }
  })
}

interface MiniAppState {
  readonly firstPage: MiniAppPageState | null
  /** Why the mini-program doesn't run. Null if it does. */
  readonly failure: TextKey | null
}

/** Refuses packages that weren't built with the application, because a mini-program receives tokens and keys. */
async function known(given: Uint8Array | null) {
  const bytes = given && new Uint8Array(given)
  if (!bytes || !packageDigests.includes(bytesToHex(await digestOf(bytes)))) {
    throw new Error('This package did not come with the application')
  }
  return bytes
}

/** The browser's own function is many times faster, but is missing on plain http. */
const digestOf = async (bytes: Uint8Array<ArrayBuffer>) =>
  globalThis.crypto.subtle ? new Uint8Array(await crypto.subtle.digest('SHA-256', bytes)) : sha256(bytes)
