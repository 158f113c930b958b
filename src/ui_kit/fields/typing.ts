import type { ChangeEvent, CompositionEvent } from 'react'

/**
 * Tells the text that somebody types or pastes into a field: `<input {...typing(search)} />`. Accents that came as marks of their
 * own are joined to their letters, or no search would find them, and `clean` takes out what doesn't belong there. A word that the
 * keyboard still composes stays as it is: changed under its hands, it would come twice.
 */
export const typing = (
  onText: (text: string) => void,
  clean?: (text: string) => string,
  maxLength?: number,
) => ({
  onChange({ target, nativeEvent }: ChangeEvent<TextElement>) {
    const isComposing = 'isComposing' in nativeEvent && nativeEvent.isComposing
    onText(isComposing ? target.value : tidied(target, clean, maxLength))
  },
  onCompositionEnd({ currentTarget: field }: CompositionEvent<TextElement>) {
    const { value } = field
    const text = tidied(field, clean, maxLength)
    if (text !== value) onText(text)
  },
})

type TextElement = HTMLInputElement | HTMLTextAreaElement

/**
 * What is too long is cut from the new letters, never from those that stood there. The caret stays, which React would move to
 * the end.
 */
function tidied(field: TextElement, clean = (text: string) => text, maxLength = Number.POSITIVE_INFINITY) {
  const plain = (text: string) => clean(text.normalize('NFC'))
  const typed = plain(field.value.slice(0, field.selectionEnd ?? undefined))
  const behind = plain(field.value).slice(typed.length)
  const start = typed.slice(0, Math.max(0, maxLength - behind.length))
  if (start + behind !== field.value) {
    field.value = start + behind
    field.setSelectionRange(start.length, start.length)
  }
  return start + behind
}
