import type { MissionKind, SearchFilter } from './MissionSearch'

/** The list of missions that another screen opens. */
export interface MissionsToOpen {
  readonly kind: MissionKind
  /** The selected chip of the list: ended missions, or all that aren't closed. */
  readonly presetTab: 'end' | 'unClosed'
  readonly filter: Partial<SearchFilter>
}
