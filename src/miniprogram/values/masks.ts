import { parseJson, Unreadable } from './readers'

/** A text while it is typed, and where the caret stands in it. */
export interface Edit {
  readonly text: string
  readonly caret: number
}

export interface MaskOptions {
  /** Whether the mask is filled from its end, as for amounts of money. */
  readonly reverse: boolean
  readonly placeholder: string
  /** If this is below 1, there is no limit. */
  readonly maxLength: number
  /** If people have typed fewer characters than this, the placeholder fills the rest. */
  readonly maxPlaceHolders: number
}

interface Token {
  /** A fixed character is written before the next typed one, a forced character always. */
  readonly type: 'fixedChar' | 'forcedChar' | 'token' | 'optionalToken' | 'multiple'
  readonly value: string
}

/**
 * In a mask, "9" stands for a digit, "A" for a letter, "N" for a digit or letter, and "X" for any character. "*", "+",
 * "?" and "!" change the character before them.
 */
const patterns: Readonly<Record<string, string>> = { 9: '\\d', A: '[a-zA-Z]', N: '[a-zA-Z0-9]', X: '.' }

const modifiers: Readonly<Record<string, readonly [before: Token['type'], now: Token['type']]>> = {
  '*': ['token', 'multiple'],
  '+': ['token', 'multiple'],
  '?': ['token', 'optionalToken'],
  '!': ['fixedChar', 'forcedChar'],
}

/** Reads the JSON text of one mask or several: "(99) 9999-9999". The shortest mask is tried first. */
export function compileMask(json: string): readonly (readonly Token[])[] {
  const masks = [parseJson(json)].flat()
  if (!masks.every((mask) => typeof mask === 'string')) throw new Unreadable('Unknown mask type')
  return masks.map(tokensOf).sort((one, other) => one.length - other.length)
}

function tokensOf(mask: string) {
  const tokens: Token[] = []
  const letters = [...mask]
  for (let index = 0; index < letters.length; index++) {
    const letter = letters[index] as string
    const modifier = modifiers[letter]
    const last = tokens.at(-1)
    if (letter === '\\') {
      const escaped = letters[++index]
      if (escaped) tokens.push({ type: 'fixedChar', value: escaped })
    } else if (!modifier) {
      const pattern = patterns[letter]
      tokens.push(pattern ? { type: 'token', value: pattern } : { type: 'fixedChar', value: letter })
    } else if (last?.type === modifier[0]) tokens.splice(-1, 1, { ...last, type: modifier[1] })
  }
  return tokens
}

/** Puts a text into a mask while people type it, and keeps the caret where they expect it. */
export class MaskTextFormatter {
  constructor(
    private readonly masks: readonly (readonly Token[])[],
    private readonly options: MaskOptions,
  ) {}

  format({ text, caret }: Edit): Edit & { readonly overflow: boolean } {
    let result = this.#finish('', 0, false)
    if (text === '') return result
    for (const tokens of this.masks) {
      if (tokens.length === 0) continue
      const plain = this.#withoutMask(tokens, { text, caret })
      if (plain.text === '') return this.#finish('', 0, false)
      const pass = new MaskPass(tokens, this.options, plain)
      result = this.#finish(pass.result, pass.caret, pass.overflow)
      if (!result.overflow) return result
    }
    return result
  }

  /** Returns only what the person has typed, without fixed characters and placeholders. */
  #withoutMask(tokens: readonly Token[], edit: Edit): Edit {
    let { text, caret } = edit
    const { reverse, placeholder } = this.options
    for (const { type, value } of reverse ? tokens.toReversed() : tokens) {
      if (type !== 'fixedChar' && type !== 'forcedChar') continue
      const place = reverse ? text.lastIndexOf(value) : text.indexOf(value)
      if (place < 0) break
      if (place < caret) caret--
      text = text.slice(0, place) + text.slice(place + 1)
    }
    while (placeholder && (reverse ? text.startsWith(placeholder) : text.endsWith(placeholder))) {
      text = reverse ? text.slice(placeholder.length) : text.slice(0, -placeholder.length)
    }
    return { text, caret }
  }

  #finish(text: string, caret: number, overflow: boolean) {
    const { maxLength, reverse } = this.options
    const limited = reverse ? text.slice(-maxLength) : text.slice(0, maxLength)
    const cut = maxLength > 0 ? limited : text
    return { text: cut, caret: Math.min(Math.max(caret, 0), cut.length), overflow }
  }
}

/** One attempt to put a text into a mask. `result` and `caret` hold the outcome. */
class MaskPass {
  result = ''
  overflow = false
  caret: number
  /** The step to the next character: 1, or -1 if the mask is filled from its end. */
  readonly #step: number
  #tokenIndex: number
  /** The place of the present character in the typed text. */
  #place: number
  #caretShift = 0
  /** How many typed characters and placeholders the mask has taken. */
  #takenCount = 0
  /** Fixed characters, to be written together with the next one that the mask takes. */
  #pending = ''
  /** The tokens of the type `multiple` that have taken at least one character. */
  #begun = new Set<Token>()

  constructor(
    private readonly tokens: readonly Token[],
    private readonly options: MaskOptions,
    { text, caret }: Edit,
  ) {
    const { reverse, placeholder, maxPlaceHolders } = options
    this.caret = caret
    this.#step = reverse ? -1 : 1
    this.#tokenIndex = reverse ? tokens.length - 1 : 0
    this.#place = reverse ? text.length - 1 : 0
    for (; text[this.#place] !== undefined; this.#place += this.#step) {
      this.#consume(text[this.#place] as string, false)
    }
    // No mask is longer than 1000 characters. If a script asked for millions, the application would stop responding.
    const placeHolders = Math.min(maxPlaceHolders, 1000)
    for (let missing = placeHolders - this.#takenCount; missing > 0; missing--) {
      this.#consume(placeholder, true)
      this.#moveCaret(1)
    }
    for (; this.#token; this.#next()) {
      this.#pending = ''
      if (this.#token.type !== 'forcedChar') continue
      this.#emit(this.#token.value)
      this.#moveCaret(-this.#step)
    }
    this.caret = Math.min(this.result.length, this.caret + this.#caretShift)
  }

  get #token() {
    return this.tokens[this.#tokenIndex]
  }

  /** Finds the token that takes this character. Fixed characters before that token are written as well. */
  #consume(letter: string, isPlaceholder: boolean) {
    const token = this.#token
    if (!token) {
      this.overflow = true
      return
    }
    const { type, value } = token
    if (type === 'fixedChar') {
      this.#pending = this.options.reverse ? value + this.#pending : this.#pending + value
    } else if (type === 'forcedChar') {
      this.#emit(value)
      this.#moveCaret(1)
    } else {
      const fits = isPlaceholder || new RegExp(value).test(letter)
      if (fits) return this.#take(letter, token)
      const isRequired = type === 'token' || (type === 'multiple' && !this.#begun.has(token))
      // The character doesn't fit, so it is left out.
      if (isRequired) return this.#moveCaret(-1)
    }
    this.#next()
    this.#consume(letter, isPlaceholder)
  }

  #take(letter: string, token: Token) {
    this.#emit(letter)
    this.#takenCount++
    if (token.type === 'multiple') this.#begun.add(token)
    else this.#next()
  }

  #next() {
    this.#tokenIndex += this.#step
  }

  #emit(letter: string) {
    const { reverse } = this.options
    this.result = reverse ? letter + this.#pending + this.result : this.result + this.#pending + letter
    this.#moveCaret(this.#pending.length)
    this.#pending = ''
  }

  /** Moves the caret along with characters that are written before it. */
  #moveCaret(count: number) {
    if (this.caret - 1 >= this.#place) this.#caretShift += count
  }
}
