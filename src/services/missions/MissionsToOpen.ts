import type { MissionKind, SearchFilter } from './MissionSearch'

/** What another screen opens the missions with. */
export interface MissionsToOpen {
  readonly kind: MissionKind
  /** The chip of the list: ended ones, or all that are not closed. */
  readonly presetTab: 'end' | 'unClosed'
  readonly filter: Partial<SearchFilter>
}
