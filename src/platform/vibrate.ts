export const vibrate = () => void navigator.vibrate?.(10)
