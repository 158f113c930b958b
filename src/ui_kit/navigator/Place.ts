import { createContext } from 'react'

/** Tells a component in which layer it is drawn. Its back steps and unsaved input belong to that layer. */
export const Place = createContext<PlaceOfScreen>({ layer: null, level: 0, isShown: true })

/**
 * False while the component is hidden: in a page of the main screen while another one is shown, and in all layers below
 * a page.
 */
export const InSight = createContext(true)

/** Changes each time people tap the open row of a list again, or reload the list: see `ChosenRow`. */
export const Visits = createContext(0)

interface PlaceOfScreen {
  readonly layer: PlacedLayer | null
  /** 1 in a page of the main screen, else 0. "Back" takes the steps of the page before those of the main screen. */
  readonly level: number
  /** The key of the main screen's page in which the component is drawn. */
  readonly page?: string
  /** False in a page of the main screen while another one is shown. */
  readonly isShown: boolean
  /** Whether the component is drawn beside a list, where details have no frame. */
  readonly isBesideList?: boolean
}

interface PlacedLayer {
  readonly id: number
  readonly kind: 'page' | 'overlay'
  readonly leaveBy: LeaveBy
}

/**
 * How people may close a dialog or sheet:
 *
 * - `anything`: in every way
 * - `back`: not by a tap beside it or a pull, which may happen by mistake
 * - `buttons`: only by its own buttons, because it needs an answer
 */
export type LeaveBy = 'anything' | 'back' | 'buttons'
