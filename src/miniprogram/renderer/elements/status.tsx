import { newSeqId } from '../../host/MiniAppHost'
import { alignmentFromName } from '../../values/alignments'
import { colour, parseColour } from '../../values/colours'
import { duration } from '../../values/durations'
import {
  flag,
  isMap,
  type JsonMap,
  number,
  oneOf,
  or,
  parseJson,
  raw,
  required,
  strictText,
  text,
  toNumber,
  Unreadable,
  whole,
} from '../../values/readers'
import { linearGradient } from '../../values/styles'
import { Box } from '../Box'
import { child } from '../elementReaders'
import { type Drawn, kind } from '../kinds'
import { keepsTaps } from '../taps'
import styles from './status.module.css'

const radioTable = {
  value: or(raw, ''),
  groupValue: or(raw, ''),
  toggleable: or(flag, false),
  activeColor: colour,
  overlayColor: colour,
  hoverColor: colour,
  focusColor: colour,
  splashRadius: number,
  autofocus: or(flag, false),
}

/** Scripts have to choose a colour. Without one, the radio button is invisible. */
function Radio({ value, groupValue, toggleable, activeColor, element, ...radio }: Drawn<typeof radioTable>) {
  const isChosen = value === groupValue
  // `sendEvent` does nothing for an element without a `hashCode`, but scripts also receive the event from such a radio
  // button.
  const choose = (value: string) =>
    element.store.host.postMessage({
      type: 'platform_view',
      message: {
        event: 'methodCall',
        hashCode: element.hashCode,
        method: 'onValueChanged',
        params: { value },
        seqId: newSeqId(),
      },
    })
  return (
    <Box className={styles.radio} width={48} height={48} at={{ x: 0, y: 0 }} {...keepsTaps}>
      <input
        type="radio"
        aria-label={String(value)}
        checked={isChosen}
        // biome-ignore lint/a11y/noAutofocus: the script asks for it
        autoFocus={radio.autofocus}
        style={{ accentColor: activeColor, color: activeColor, opacity: activeColor ? undefined : 0 }}
        onChange={() => choose(String(value))}
        onClick={() => isChosen && toggleable && choose('null')}
      />
    </Box>
  )
}

const progressTable = {
  value: number,
  color: colour,
  backgroundColor: colour,
  strokeWidth: or(number, 4),
  semanticsLabel: text,
  semanticsValue: text,
}

/** Turns while there is no `value`. */
function CircularProgress({ value, strokeWidth, element, ...circle }: Drawn<typeof progressTable>) {
  const part = Math.min(1, Math.max(0, value ?? 0.7))
  return (
    <Box
      width={36}
      height={36}
      role="progressbar"
      aria-label={circle.semanticsLabel ?? '…'}
      aria-valuetext={circle.semanticsValue}
      aria-valuenow={value === undefined ? undefined : Math.round(value * 100)}
    >
      <svg
        className={`${styles.progress} ${value === undefined ? styles.turning : ''}`}
        style={{ strokeWidth, padding: strokeWidth / 2 }}
        aria-hidden
      >
        <ellipse stroke={circle.backgroundColor ?? 'none'} />
        {/* The line begins at the top. */}
        <ellipse
          stroke={circle.color ?? 'var(--brand)'}
          pathLength={1}
          strokeDasharray={`${part} ${1 - part}`}
          strokeDashoffset={0.25}
        />
      </svg>
    </Box>
  )
}

const sweeps = { ltr: [-1, 0], rtl: [1, 0], ttb: [0, -1], btt: [0, 1] } as const

const shimmerTable = {
  gradient: shimmerGradient,
  direction: required(
    oneOf('ShimmerDirection.ltr', 'ShimmerDirection.rtl', 'ShimmerDirection.ttb', 'ShimmerDirection.btt'),
  ),
  period: or(duration, 1500),
  loop: or(whole, 0),
  enabled: or(flag, true),
  child,
}

/** Reads the gradient. Its colours and stops are JSON texts inside a JSON text. */
function shimmerGradient(values: JsonMap | undefined, key: string) {
  const gradient = parseJson(required(strictText)(values, key))
  if (!isMap(gradient)) throw new Unreadable('The gradient is of another kind')
  const [colours, stops] = [parseJson(gradient.colors), parseJson(gradient.stops)]
  if (!Array.isArray(colours) || !Array.isArray(stops)) throw new Unreadable('The gradient has no colours')
  const [begin, end] = [alignmentFromName(gradient, 'begin'), alignmentFromName(gradient, 'end')]
  return linearGradient(
    begin,
    end,
    colours.map(parseColour),
    stops.map((stop) => toNumber(stop) ?? 0),
  )
}

/** A band of light runs over everything that is painted inside. */
function Shimmer({ gradient, direction, period, loop, enabled, child }: Drawn<typeof shimmerTable>) {
  const [x, y] = sweeps[direction.slice('ShimmerDirection.'.length) as keyof typeof sweeps]
  return (
    <Box
      passesTaps
      className={enabled ? styles.shimmer : ''}
      style={{
        '--band': gradient,
        '--from': `${x * 100}vw ${y * 100}vh`,
        '--to': `${-x * 100}vw ${-y * 100}vh`,
        '--period': `${period}ms`,
        '--sweeps': loop > 0 ? loop : 'infinite',
      }}
    >
      {child}
    </Box>
  )
}

export const statusElements = {
  mp_radio: kind(radioTable, Radio),
  circular_progress_indicator: kind(progressTable, CircularProgress),
  mp_shimmer: kind(shimmerTable, Shimmer),
}
