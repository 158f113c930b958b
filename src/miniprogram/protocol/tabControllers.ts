import { StateController } from '../../state/StateController'
import { parseDurationTextStrict } from '../values/durations'
import { read, required, strictText, strictWhole } from '../values/readers'
import { commandTable } from './commandTable'
import type { ScriptControllers } from './ScriptControllers'

/** The selected tab, shared by a row of tabs and the pages that belong to it. */
export class MiniAppTabController extends StateController<TabState> {
  constructor(private settings: TabSettings) {
    super({ index: settings.initialIndex, duration: 0 })
  }

  tabSelected(index: number, duration = this.settings.animationDuration) {
    if (index >= 0 && index < this.settings.length) this.emit({ index, duration })
  }

  /** Takes new settings. If the selected tab no longer exists, the last one is selected. */
  settingsChanged(settings: TabSettings) {
    this.settings = settings
    this.emit({ index: Math.max(0, Math.min(this.state.index, settings.length - 1)) })
  }
}

interface TabState {
  readonly index: number
  /** How long the pages take to move to this tab, in milliseconds. */
  readonly duration: number
}

export interface TabSettings {
  readonly length: number
  readonly animationDuration: number
  readonly initialIndex: number
}

/** Returns the controller that the script has linked to this element. It is made when the first element asks for it. */
export function tabControllerFor({ tabs, tabSettings }: ScriptControllers, element: number | null) {
  const hashCode = tabs.linkOf(element)
  const settings = hashCode === undefined ? undefined : tabSettings.get(hashCode)
  if (hashCode === undefined || !settings) return undefined
  const present = tabs.objects.get(hashCode) ?? new MiniAppTabController(settings)
  tabs.objects.set(hashCode, present)
  return present
}

const listener = {
  tabHashCode: required(strictWhole),
  length: strictWhole,
  animationDuration: required(strictText),
  initialIndex: strictWhole,
}
const target = { value: required(strictWhole) }

export const onTabController = commandTable({
  addTabListener({ controllers }, hashCode, params) {
    const { tabHashCode, length, animationDuration, initialIndex } = read(listener, params)
    const duration = parseDurationTextStrict(animationDuration)
    // The previous page may have had a controller with the same `hashCode`.
    if (controllers.tabs.objects.get(hashCode)?.ending.aborted) controllers.tabs.objects.delete(hashCode)
    if (length !== undefined && initialIndex !== undefined)
      controllers.tabSettings.set(hashCode, { length, animationDuration: duration, initialIndex })
    controllers.tabs.link(tabHashCode, hashCode)
  },
  animateTo: ({ controllers }, hashCode, params) =>
    controllers.tabs.objects.get(hashCode)?.tabSelected(read(target, params).value),
  setIndex: ({ controllers }, hashCode, params) =>
    controllers.tabs.objects.get(hashCode)?.tabSelected(read(target, params).value, 0),
  // The controller stays, because a closing page may still show it.
  dispose: ({ controllers }, hashCode) => controllers.tabs.objects.get(hashCode)?.dispose(),
})
