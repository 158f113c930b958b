export const hasOnScreenKeyboard = () => matchMedia('(hover: none)').matches
