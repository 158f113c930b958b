import packageDigests from 'virtual:package-digests'
import { sha256 } from '@noble/hashes/sha2.js'
import { bytesToHex } from '@noble/hashes/utils.js'
import { StateController } from '../../state/StateController'
import { registerChannels } from '../channels/channels'
import { MiniAppHost } from '../host/MiniAppHost'
import { windowMetrics } from '../host/windowMetrics'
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
    super({ firstPage: null, hasFailed: false })
    registerElements()
    registerChannels()
    this.own(() => this.#host?.dispose())
  }

  startRequested = this.latest(async () => {
    this.#host?.dispose()
    const host = new MiniAppHost(this.stage)
    this.#host = host
    try {
      await host.loadPackage(known(this.packageBytes))
      const firstPage = new MiniAppPageState(host)
      host.navigator.firstPageShown(firstPage)
      this.emit({ firstPage, hasFailed: false })
      await host.start(this.initParams, windowMetrics())
    } catch (error) {
      if (host.ending.aborted) return
      host.dispose()
      this.emit({ firstPage: null, hasFailed: true })
      StateController.observer?.failed(this, error)
    }
  })
}

interface MiniAppState {
  readonly firstPage: MiniAppPageState | null
  readonly hasFailed: boolean
}

/** It is handed tokens and keys, so nothing runs but what was built with the application. */
function known(bytes: Uint8Array | null) {
  if (!bytes || !packageDigests.includes(bytesToHex(sha256(bytes)))) {
    throw new Error('This package did not come with the application')
  }
  return new Uint8Array(bytes)
}
