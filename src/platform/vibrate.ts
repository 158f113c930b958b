/** Vibrates briefly, on devices that can. */
export const vibrate = () => void navigator.vibrate?.(10)
