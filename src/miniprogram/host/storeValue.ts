import { Prefs } from '../../platform/Prefs'

/** Keeps the texts that a mini-program stores on the device. Other values last for one run only. */
export function storeValue({ func, key, value }: { func: string; key: string; value?: unknown }) {
  if (func === 'setStorageSync' && typeof value === 'string') Prefs.setMiniProgramText(key, value)
  else if (func === 'setStorageSync' || func === 'removeStorageSync') Prefs.removeMiniProgramText(key)
}
