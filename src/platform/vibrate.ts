/** A short touch under the finger, on devices that can. */
export const vibrate = () => void navigator.vibrate?.(10)
