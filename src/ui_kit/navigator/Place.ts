import { createContext } from 'react'

/** Where a component stands: what opens inside it, or would be lost with it, belongs to this layer. */
export const Place = createContext<PlaceOfScreen>({ layer: null, level: 0, isShown: true })

/** False in a page of the main screen while another one shows, and in whatever lies below a page. */
export const InSight = createContext(true)

/** Beside a list: another one each time the person asks for what is open there, see `ChosenRow`. */
export const Visits = createContext(0)

interface PlaceOfScreen {
  readonly layer: PlacedLayer | null
  /** 1 in a page of the main screen, whose own steps come before those of the main screen. */
  readonly level: number
  /** The page of the main screen that it stands in. */
  readonly page?: string
  /** False in a page of the main screen that lives on while another one shows. */
  readonly isShown: boolean
  /** What stands beside a list has no frame of its own. */
  readonly isBesideList?: boolean
}

interface PlacedLayer {
  readonly id: number
  readonly kind: 'page' | 'overlay'
  readonly leaveBy: LeaveBy
}

/**
 * How the person may leave a dialog or sheet: by anything; not by a tap beside it or a pull, which happen by
 * mistake; only by its own buttons, when it must be answered.
 */
export type LeaveBy = 'anything' | 'back' | 'buttons'
