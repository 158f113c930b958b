import { Logger } from '../platform/Logger'
import type { ControllerObserver } from '../state/StateController'

/** Logs what all state controllers do. It logs only names, because values can be passwords. */
export class AppStateObserver implements ControllerObserver {
  changed(controller: object, previous: object, next: object) {
    const former = new Map(Object.entries(previous))
    const changes = Object.entries(next).filter(([name, value]) => value !== former.get(name))
    Logger.debug(controller.constructor.name, 'changed', ...changes.map(([name]) => name))
  }

  failed(controller: object, error: unknown) {
    Logger.error(controller.constructor.name, error)
  }
}
