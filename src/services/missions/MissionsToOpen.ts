import type { MissionKind, SearchFilter } from './MissionSearch'

/** What the list of missions shows if another screen opens it. */
export interface MissionsToOpen {
  readonly kind: MissionKind
  /** The selected chip of the list: ended missions, or all that aren't closed. */
  readonly presetTab: 'end' | 'unClosed'
  readonly filter: Partial<SearchFilter>
}
