import { Logger } from '../../platform/Logger'
import { compileMask, type Edit, MaskTextFormatter } from './masks'
import {
  isMap,
  type JsonMap,
  or,
  parseJson,
  type Reader,
  raw,
  read,
  required,
  strictFlag,
  strictMap,
  strictText,
  strictWhole,
  Unreadable,
} from './readers'

/** Changes typed text before it is shown. `former` is the text before the change. */
export type TextFormatter = (edit: Edit, former?: string) => Edit

/** Reads the formatters of a "text_field": a JSON text with a list. Unknown ones change nothing. */
export const textFormatters: Reader<readonly TextFormatter[]> = (values, key) => {
  const json = strictText(values, key)
  const described = json === undefined ? [] : parseJson(json)
  if (!Array.isArray(described)) throw new Unreadable(`${key} is no list`)
  return described.flatMap((item) => {
    if (!isMap(item)) throw new Unreadable('A formatter is no map')
    return makers[`${item.type}`]?.(item) ?? []
  })
}

/** Reads the formatters of an "editable_text", which can only limit the length. */
export const lengthLimits: Reader<readonly TextFormatter[]> = (values, key) => {
  const described = strictMap(values, key)
  if (!described || Object.keys(described).length === 0) return []
  const { TextInputFormatter: items } = described
  if (!Array.isArray(items)) throw new Unreadable(`${key} has no list`)
  return items.flatMap((item) => {
    const { type, value } = read(
      { type: required(strictText), value: strictWhole },
      isMap(item) ? item : undefined,
    )
    return type === 'LengthLimitingTextInputFormatter' ? limitLength(value) : []
  })
}

/**
 * Limits the length of a text. Letters that were typed or pasted are left out if they don't fit, but never those that
 * were there before. If `length` is below 0, there is no limit.
 */
export const limitLength =
  (length = -1): TextFormatter =>
  ({ text, caret }, former = '') => {
    const surplus = [...text].length - length
    if (length < 0 || surplus <= 0) return { text, caret }
    const behind = text.slice(caret)
    const start = sharedStart(text.slice(0, caret), former.slice(0, former.length - behind.length))
    const typed = [...text.slice(start, caret)]
    const kept = text.slice(0, start) + typed.slice(0, Math.max(0, typed.length - surplus)).join('')
    return { text: kept + behind, caret: kept.length }
  }

function sharedStart(one: string, other: string) {
  let length = 0
  while (length < one.length && one[length] === other[length]) length++
  return length
}

const patternTable = {
  pattern: required(strictText),
  multiLine: or(strictFlag, false),
  caseSensitive: or(strictFlag, true),
  unicode: or(strictFlag, false),
  dotAll: or(strictFlag, false),
}

function patternOf(described: JsonMap) {
  const { pattern, multiLine, caseSensitive, unicode, dotAll } = read(patternTable, described)
  if (described.type !== 'RegExp') return new RegExp(pattern.replaceAll(/[\\^$.*+?()[\]{}|/-]/g, '\\$&'), 'g')
  try {
    return new RegExp(
      pattern,
      `g${multiLine ? 'm' : ''}${caseSensitive ? '' : 'i'}${unicode ? 'u' : ''}${dotAll ? 's' : ''}`,
    )
  } catch {
    throw new Unreadable(`${pattern} is no pattern`)
  }
}

const filterTable = { filterPattern: required(strictMap), allow: raw, replacementString: or(strictText, '') }

const maskTable = {
  mask: required(strictText),
  placeholder: or(strictText, ''),
  reverse: or(strictFlag, false),
  maxLength: or(strictWhole, -1),
  maxPlaceHolders: or(strictWhole, -1),
}

const makers: Readonly<Record<string, (described: JsonMap) => TextFormatter>> = {
  LengthLimitingTextInputFormatter: (described) =>
    limitLength(read({ maxLength: strictWhole }, described).maxLength),

  FilteringTextInputFormatter(described) {
    const { filterPattern, allow, replacementString } = read(filterTable, described)
    const pattern = patternOf(filterPattern)
    const filter = (text: string) =>
      allow === true
        ? keepMatches(text, pattern, replacementString)
        : text.replaceAll(pattern, () => replacementString)
    // The text before the caret is also filtered alone. Its new length is the new place of the caret.
    return ({ text, caret }) => ({ text: filter(text), caret: filter(text.slice(0, caret)).length })
  },

  EasyMask(described) {
    const { mask, ...options } = read(maskTable, described)
    const formatter = new MaskTextFormatter(compileMask(mask), options)
    return (edit) => {
      try {
        return formatter.format(edit)
      } catch (error) {
        Logger.info('MiniApp', error)
        return edit
      }
    }
  },
}

/** Keeps the matches, and replaces everything between them. */
function keepMatches(text: string, pattern: RegExp, replacement: string) {
  let kept = ''
  let end = 0
  for (const match of text.matchAll(pattern)) {
    if (match.index > end) kept += replacement
    kept += match[0]
    end = match.index + match[0].length
  }
  return end < text.length ? kept + replacement : kept
}
