import { Prefs } from '../../platform/Prefs'

/** What a mini-program stores on the device: texts. Anything else it has for one run only. */
export function storeValue({ func, key, value }: { func: string; key: string; value?: unknown }) {
  if (func === 'setStorageSync' && typeof value === 'string') Prefs.setMiniProgramText(key, value)
  else if (func === 'setStorageSync' || func === 'removeStorageSync') Prefs.removeMiniProgramText(key)
}
