import { screenSize } from '../../ui_kit/look/layout'

/** The properties of the window that a mini-program receives when it starts. */
export interface WindowMetrics {
  readonly window: {
    readonly width: number
    readonly height: number
    /** The height that the device covers at the top and the bottom, for example with its status bar. */
    readonly padding: { readonly top: number; readonly bottom: number }
  }
  readonly devicePixelRatio: number
  readonly darkMode: boolean
}

export function windowMetrics(): WindowMetrics {
  const { width, height } = screenSize()
  return {
    window: { width, height, padding: coveredByDevice() },
    devicePixelRatio: window.devicePixelRatio,
    darkMode: matchMedia('(prefers-color-scheme: dark)').matches,
  }
}

/** Measures an element, because only CSS knows how much of the page the device covers. */
function coveredByDevice() {
  const probe = document.createElement('div')
  probe.style.padding = 'env(safe-area-inset-top) 0 env(safe-area-inset-bottom)'
  document.body.append(probe)
  const { paddingTop, paddingBottom } = getComputedStyle(probe)
  probe.remove()
  return { top: Number.parseFloat(paddingTop), bottom: Number.parseFloat(paddingBottom) }
}
