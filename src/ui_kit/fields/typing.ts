import type { ChangeEvent, CompositionEvent } from 'react'

/**
 * Returns props that report the text of a field: `<input {...typing(change)} />`. `clean` removes unwanted characters.
 * A word that the keyboard is still composing isn't changed, or it would appear twice.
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
 * Returns the cleaned text. If it is too long, removes new letters, never those that were there before. Also keeps the
 * caret in its place, because React would move it to the end.
 */
function tidied(field: TextElement, clean = (text: string) => text, maxLength = Number.POSITIVE_INFINITY) {
  const typed = clean(field.value.slice(0, field.selectionEnd ?? undefined))
  const behind = clean(field.value).slice(typed.length)
  const start = typed.slice(0, Math.max(0, maxLength - behind.length))
  if (start + behind !== field.value) {
    field.value = start + behind
    field.setSelectionRange(start.length, start.length)
  }
  return start + behind
}
