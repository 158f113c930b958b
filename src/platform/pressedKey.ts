/**
 * The key that somebody has pressed. None while the keyboard takes it for the word that it composes, which Enter ends and
 * Escape takes back. `isComposing` says something else: Safari has ended the word by then, and on Android the word is still
 * open when the "Search" key comes.
 */
export const pressedKey = ({ key, keyCode }: Pick<KeyboardEvent, 'key' | 'keyCode'>) =>
  keyCode === 229 ? null : key
