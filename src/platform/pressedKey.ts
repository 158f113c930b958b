/**
 * Returns the pressed key. Null while the keyboard composes a word, which Enter ends and Escape cancels. `isComposing`
 * can't replace this: in Safari it is false too early, and on Android it is still true for the "Search" key.
 */
export const pressedKey = ({ key, keyCode }: Pick<KeyboardEvent, 'key' | 'keyCode'>) =>
  keyCode === 229 ? null : key
