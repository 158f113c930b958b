import type { ReactNode } from 'react'
import { screenSize } from '../../ui_kit/look/layout'
import { navigation } from '../../ui_kit/navigator/NavigationService'
import type { LeaveBy } from '../../ui_kit/navigator/Place'
import type { MiniAppPageState } from '../protocol/MiniAppPageState'
import type { LayerFrame, MiniAppStage, OpenLayer } from '../protocol/MiniAppStage'
import { MiniAppAlert, MiniAppDialog, MiniAppSheet } from './MiniAppLayers'
import { MiniAppPage } from './MiniAppPage'

/** Opens pages, dialogs and sheets of a mini-program in the navigator, but only while the mini-program is in front. */
export class NavigatorStage implements MiniAppStage {
  /** The screen of the mini-program sets this after each change. */
  screen: MiniAppScreen | null = null
  readonly #layers = new Set<number>()

  get viewport() {
    const { width, height } = screenSize()
    return { width, height }
  }

  leave() {
    this.screen?.close()
  }

  open(page: MiniAppPageState, frame: LayerFrame) {
    if (frame.kind === 'page') return this.#show(<MiniAppPage page={page} />, null)
    const content = <MiniAppPage page={page} isDialog />
    if (frame.kind === 'sheet') {
      const { isDismissible } = frame
      return this.#show(
        <MiniAppSheet {...frame}>{content}</MiniAppSheet>,
        isDismissible ? 'anything' : 'back',
      )
    }
    const leaveBy = frame.barrierDismissible ? 'anything' : 'back'
    if (frame.kind === 'dialog')
      return this.#show(<MiniAppDialog {...frame}>{content}</MiniAppDialog>, leaveBy)
    return this.#show(<MiniAppAlert {...frame}>{content}</MiniAppAlert>, leaveBy)
  }

  async show<Result = void>(
    render: (close: (result?: Result) => void) => ReactNode,
    leaveBy: LeaveBy = 'anything',
  ) {
    return (await this.#follow(() => navigation.show(render, { leaveBy }))) ?? undefined
  }

  #show(element: ReactNode, leaveBy: LeaveBy | null): OpenLayer | null {
    let close = () => {}
    const render = (closeLayer: () => void) => {
      close = closeLayer
      return element
    }
    const gone = this.#follow(() =>
      leaveBy ? navigation.show(render, { leaveBy }) : navigation.openPage(render),
    )
    return gone && { close: () => close(), gone }
  }

  /** Opens a layer, and remembers its id. So `isInFront` knows that the layer belongs to the mini-program. */
  #follow<Result>(open: () => Promise<Result>) {
    if (!this.isInFront) return null
    const gone = open()
    const { id } = navigation.state.layers.at(-1) ?? {}
    if (id === undefined) return gone
    this.#layers.add(id)
    void gone.then(() => this.#layers.delete(id))
    return gone
  }

  get isInFront() {
    const top = navigation.state.layers.at(-1)?.id
    if (top === undefined) return false
    return this.#layers.has(top) || (this.screen?.isShown === true && this.screen.layer === top)
  }
}

interface MiniAppScreen {
  readonly layer: number | undefined
  /** False while another tab is shown. */
  readonly isShown: boolean
  close(): void
}
