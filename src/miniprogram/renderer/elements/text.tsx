import { type CSSProperties, type ReactNode, useSyncExternalStore } from 'react'
import type { MiniAppElementHolder } from '../../host/MiniAppElementStore'
import { colour } from '../../values/colours'
import {
  choice,
  flag,
  isMap,
  mapOf,
  number,
  oneOf,
  or,
  raw,
  required,
  strictDecimal,
  strictFlag,
  strictMap,
  strictText,
  strictWhole,
  text,
  Unreadable,
  whole,
} from '../../values/readers'
import { parseTextStyle } from '../../values/styles'
import { Box, given } from '../Box'
import { ElementView, Unbuildable } from '../ElementView'
import { type Drawn, type ElementReader, type ElementValues, kind } from '../kinds'
import { readElement } from '../readElement'
import { tappable } from '../taps'
import { useTightWidth } from '../useTightWidth'
import styles from './text.module.css'

// ---- paragraphs ----

/** The pieces of a paragraph, each an element of its own. */
const spans: ElementReader<readonly MiniAppElementHolder[]> = (_attributes, _key, { state }) => {
  if (!state.children) throw new Unreadable('A paragraph has no text')
  return state.children
}

const textAlign = ['left', 'right', 'center', 'justify', 'start', 'end'] as const

/** Letters that give each line its least height. They are never shown. */
const strutStyle: ElementReader<Letters | undefined> = (attributes, key) => {
  const strut = mapOf({
    fontFamily: strictText,
    fontSize: strictDecimal,
    fontStyle: choice('normal', 'italic'),
    forceStrutHeight: strictFlag,
  })(attributes, key)
  return strut && { fontFamily: strut.fontFamily, fontSize: strut.fontSize }
}

const richTextTable = {
  children: spans,
  maxLines: or(whole, 99999),
  textAlign: or(oneOf(...textAlign.map((name) => `TextAlign.${name}` as const)), 'TextAlign.left'),
  textDirection: choice('rtl', 'ltr'),
  softWrap: or(flag, true),
  overflow: required(choice('clip', 'fade', 'ellipsis', 'visible')),
  textScaleFactor: or(number, 1),
  textWidthBasis: required(choice('parent', 'longestLine')),
  textHeightBehavior: required(
    mapOf({ applyHeightToFirstAscent: or(strictFlag, true), applyHeightToLastDescent: or(strictFlag, true) }),
  ),
  strutStyle,
}

function RichText({
  children,
  element,
  overflow,
  maxLines,
  strutStyle,
  ...paragraph
}: Drawn<typeof richTextTable>) {
  const revision = useSyncExternalStore(element.subscribe, () => element.revision)
  // The lines are as high as the first text needs. By default, they would be as high as those of the application.
  const first = firstStyleIn(children, revision)
  const isCut = maxLines < 99999
  const isShortened = overflow === 'ellipsis' && paragraph.softWrap
  const isLongestLine = paragraph.softWrap && paragraph.textWidthBasis === 'longestLine'
  const lines = useTightWidth<HTMLSpanElement>(isLongestLine)
  const scale = paragraph.textScaleFactor
  const letters = { ...lettersOf(first, scale), ...given({ ...strutStyle }) }
  const text = drawnSpans(children, revision, { letters, scale })
  return (
    <Box
      className={`${styles.paragraph} ${isCut ? styles[isShortened ? 'shortened' : 'cut'] : ''}`}
      style={{
        ...letters,
        '--lines': isCut ? maxLines : undefined,
        textAlign: cssAlign[paragraph.textAlign],
        direction: paragraph.textDirection,
        whiteSpace: paragraph.softWrap ? undefined : 'pre',
        overflow: overflow === 'visible' ? 'visible' : undefined,
        textOverflow: overflow === 'ellipsis' ? 'ellipsis' : undefined,
      }}
      inside={{ x: 'loose', y: 'open' }}
      data-written
    >
      {isCut || isLongestLine ? (
        <span ref={lines} className={styles.lines}>
          {text}
        </span>
      ) : (
        text
      )}
    </Box>
  )
}

/** "TextAlign.left" needs no style, because `.paragraph` is aligned to the left already. */
const cssAlign = {
  'TextAlign.left': undefined,
  'TextAlign.right': 'right',
  'TextAlign.center': 'center',
  'TextAlign.justify': 'justify',
  'TextAlign.start': 'start',
  'TextAlign.end': 'end',
} as const

/**
 * The styles that a paragraph takes from its first piece of text. If its end is cut off, the "…" there has these
 * styles, too.
 */
type Letters = Pick<CSSProperties, 'color' | 'fontFamily' | 'fontSize' | 'lineHeight'>

/** The values that the texts of a paragraph inherit from it. */
interface Around {
  readonly letters: CSSProperties
  readonly scale: number
}

const lettersOf = ({ color, fontFamily, fontSize, lineHeight }: CSSProperties, scale: number): Letters => ({
  color,
  fontFamily,
  fontSize: Number(fontSize) * scale,
  lineHeight,
})

const plain = parseTextStyle()

function firstStyleIn(spans: readonly MiniAppElementHolder[], revision: number): CSSProperties {
  const [first] = spans
  if (!first) return plain
  return first.state.children ? firstStyleIn(first.state.children, revision) : styleOf(first)
}

const styleOf = (span: MiniAppElementHolder) => (readElement(span)?.values.style as CSSProperties) ?? plain

const textSpanTable = {
  text: strictText,
  style: (values, key) => parseTextStyle(strictMap(values, key)),
  onTap_el: raw,
  onTap_span: raw,
} satisfies Record<string, ElementReader<unknown>>

/**
 * Draws the pieces of a paragraph. They aren't components of their own, because those would make long lists slow. After
 * any change, the whole paragraph is drawn again, because it has a new `revision`.
 */
const drawnSpans = (spans: readonly MiniAppElementHolder[], revision: number, around: Around): ReactNode =>
  spans.map((span) => {
    const { node, children } = span.state
    if (node.name === 'widget_span')
      return (
        <span key={span.key} className={styles.element}>
          {children?.[0] && <ElementView element={children[0]} />}
        </span>
      )
    // If a piece contains other pieces, only those are shown.
    if (node.name === 'text_span' && children) return drawnSpans(children, revision, around)
    return node.name === 'text_span' && isMap(node.attributes) && drawnText(span, around)
  })

function drawnText(span: MiniAppElementHolder, around: Around) {
  const read = readElement(span)
  return read ? (
    textSpan(span, read.values as ElementValues<typeof textSpanTable>, around)
  ) : (
    <Unbuildable key={span.key} />
  )
}

function textSpan(
  { store, key }: MiniAppElementHolder,
  { text, style, onTap_el: target, onTap_span: subTarget }: ElementValues<typeof textSpanTable>,
  around: Around = { letters: {}, scale: 1 },
) {
  const isTappable = (target ?? null) !== null && (subTarget ?? null) !== null
  const look = Object.entries({ ...style, ...lettersOf(style, around.scale) })
  const own = look.filter(([name, value]) => value !== around.letters[name as keyof CSSProperties])
  const tapped = () =>
    store.host.postMessage({ type: 'rich_text', message: { event: 'onTap', target, subTarget } })
  return (
    <span
      key={key}
      className={isTappable ? styles.link : undefined}
      style={given(Object.fromEntries(own))}
      {...(isTappable && tappable(tapped, 'link'))}
    >
      {inPieces(text)}
    </span>
  )
}

/**
 * Splits a long text. Chromium takes seconds to break some pages of Vietnamese text into lines if they are one piece.
 */
const inPieces = (text = '') => (text.length > 1000 ? text.match(/.{1,1000}\S*\s*/gs) : text)

// ---- icons ----

const iconTable = {
  icon: required(
    mapOf({
      codePoint: required(strictWhole),
      fontFamily: strictText,
      fontPackage: strictText,
      matchTextDirection: or(strictFlag, false),
    }),
  ),
  size: number,
  fill: number,
  weight: number,
  grade: number,
  opticalSize: number,
  color: colour,
  semanticLabel: text,
  textDirection: choice('rtl', 'ltr'),
}

/** An icon is a letter in a font of the device or the application. */
function Icon({
  icon,
  size,
  color,
  semanticLabel,
  textDirection,
  element,
  ...font
}: Drawn<typeof iconTable>) {
  const axes = { FILL: font.fill, wght: font.weight, GRAD: font.grade, opsz: font.opticalSize }
  const settings = Object.entries(axes).flatMap(([axis, value]) =>
    value === undefined ? [] : `"${axis}" ${value}`,
  )
  return (
    <Box
      className={`${styles.icon} ${icon.matchTextDirection ? styles.mirrored : ''}`}
      style={{
        '--size': size === undefined ? undefined : `${size}px`,
        color,
        direction: textDirection,
        fontFamily: icon.fontFamily,
        fontVariationSettings: settings.join(', ') || undefined,
      }}
      role={semanticLabel ? 'img' : undefined}
      aria-label={semanticLabel}
      aria-hidden={!semanticLabel}
    >
      {String.fromCodePoint(icon.codePoint)}
    </Box>
  )
}

export const textElements = {
  rich_text: kind(richTextTable, RichText),
  text_span: kind(textSpanTable, ({ element, ...values }) => textSpan(element, values)),
  icon: kind(iconTable, Icon),
}
