import { useContext, useEffect, useRef, useState } from 'react'
import { useControllerState } from '../../../state/hooks'
import { StateController } from '../../../state/StateController'
import { navigation } from '../../../ui_kit/navigator/NavigationService'
import { Place } from '../../../ui_kit/navigator/Place'
import { useBackStep } from '../../../ui_kit/navigator/useBackStep'
import { flag, type JsonMap, number, or, read, required, text, whole } from '../../values/readers'
import { Box } from '../Box'
import { child, children } from '../elementReaders'
import { type Drawn, kind } from '../kinds'
import { Pager } from '../Pager'
import { keepsPresses } from '../taps'
import { useKept } from '../useKept'
import { useMethods } from '../useMethods'
import styles from './moving.module.css'

// ---- pages that a finger turns ----

/** Keeps the index of the shown page, even if the script changes the pages. */
class PageController extends StateController<{ readonly index: number; readonly duration: number }> {
  pageShown(index: number, duration = 0) {
    this.emit({ index: Math.max(0, index), duration })
  }
}

const pageViewTable = { initialPage: or(whole, 0), scrollDirection: text, children }

const pageIn = (params: JsonMap) => read({ page: required(whole) }, params).page
/** In milliseconds. */
const durationIn = (params: JsonMap) => read({ duration: required(whole) }, params).duration

function PageView({ initialPage, scrollDirection, children, element }: Drawn<typeof pageViewTable>) {
  const pages = element.keep(PageController, () => new PageController({ index: initialPage, duration: 0 }))
  const { index, duration } = useControllerState(pages)
  const turnTo = (page: number, duration: number) => {
    const last = children.length - 1
    if (last < 0 || Math.min(Math.max(page, 0), last) === pages.state.index) return
    pages.pageShown(Math.min(page, last), duration)
    element.sendEvent('onPageChanged', { index: pages.state.index })
  }
  useMethods(element, {
    animateToPage: (params: JsonMap) => turnTo(pageIn(params), durationIn(params)),
    jumpToPage: (params: JsonMap) => turnTo(pageIn(params), 0),
    nextPage: (params: JsonMap) => turnTo(pages.state.index + 1, durationIn(params)),
    previousPage: (params: JsonMap) => turnTo(pages.state.index - 1, durationIn(params)),
  })
  return (
    <Box
      width={Number.POSITIVE_INFINITY}
      height={Number.POSITIVE_INFINITY}
      inside={{ x: 'tight', y: 'tight' }}
    >
      <Pager
        index={index}
        duration={duration}
        isVertical={scrollDirection === 'Axis.vertical'}
        onTurned={(page) => turnTo(page, duration)}
      >
        {children}
      </Pager>
    </Box>
  )
}

// ---- a slider ----

const sliderTable = { min: or(number, 0), max: or(number, 1), step: number, defaultValue: or(number, 0) }

function Slider({ min, max, step, defaultValue, element }: Drawn<typeof sliderTable>) {
  const [value, setValue] = useKept<number>(element, 'value', defaultValue)
  const move = (place: number) => {
    const next = step ? Math.round(place / step) * step : place
    if (next === value) return
    setValue(next)
    element.sendEvent('onValueChanged', { value: next })
  }
  return (
    <Box width={Number.POSITIVE_INFINITY} {...keepsPresses}>
      <input
        type="range"
        className={styles.slider}
        aria-label={`${min} – ${max}`}
        min={min}
        max={max}
        // The arrow keys move by `step`. All other values are rounded in `move`.
        step={step || 'any'}
        value={value}
        onChange={({ target }) => move(target.valueAsNumber)}
      />
    </Box>
  )
}

// ---- a page that is left only when the script agrees ----

const backGuardTable = { child }

/** How long the script may take to answer, in milliseconds. */
const patience = 5000

function BackGuard({ child, element }: Drawn<typeof backGuardTable>) {
  const unanswered = useRef<{ readonly since: number; readonly opened: number }>(null)
  const [isLeaving, setLeaving] = useState(false)
  const box = useRef<HTMLDivElement>(null)
  const isOnTop = useIsOnTop()

  const ask = () => {
    const { opened } = element.store.host
    const now = performance.now()
    // If the script has opened something since the last question, it may be asking the person, and gets more time.
    if (unanswered.current?.opened !== opened) unanswered.current = { since: now, opened }
    if (now - unanswered.current.since < patience) return element.sendEvent('onWillPop')
    unanswered.current = null
    setLeaving(true)
  }
  // Without a `hashCode` the script could never answer.
  useBackStep(element.hashCode !== null && !isLeaving, ask)

  useMethods(element, {
    onWillPopResult(params: JsonMap) {
      const { result } = read({ result: required(flag) }, params)
      if (result && unanswered.current && isOnTop()) setLeaving(true)
      unanswered.current = null
    },
  })

  // This guard has no back step any more, so `back` leaves the page, or asks another guard on it. If the person stays
  // and touches the page, this guard works again.
  useEffect(() => {
    if (!isLeaving) return
    const leaving = new AbortController()
    for (const event of ['pointerdown', 'keydown', 'input'])
      box.current
        ?.closest('[data-kind]')
        ?.addEventListener(event, () => setLeaving(false), { capture: true, signal: leaving.signal })
    navigation.back()
    return () => leaving.abort()
  }, [isLeaving])

  return (
    <Box passesTaps ref={box}>
      {child}
    </Box>
  )
}

/**
 * Returns a function that tells whether this page is on top. If the person opens another page before the script
 * answers, the answer must not close that one.
 */
function useIsOnTop() {
  const { layer, isShown } = useContext(Place)
  return () => isShown && navigation.state.layers.at(-1)?.id === layer?.id
}

export const movingElements = {
  mp_page_view: kind(pageViewTable, PageView),
  mp_slider: kind(sliderTable, Slider),
  mp_will_pop_scope: kind(backGuardTable, BackGuard),
}
