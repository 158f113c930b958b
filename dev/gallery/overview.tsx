import { useEffect, useRef, useState } from 'react'
import { flushSync } from 'react-dom'
import { createRoot } from 'react-dom/client'
import styles from './overview.module.css'
import { signInForFrames } from './session'
import { callsOf, elementsOf, type Group, groups } from './table'

/**
 * Shows each screen of all groups on a phone, on a phone with large text, and on a tablet, side by side. `?only=rows`
 * shows a single group.
 */
export function start() {
  signInForFrames()
  const only = new URLSearchParams(location.search).get('only')
  const shown = Object.entries(groups).filter(([name]) => !only || name === only)
  createRoot(document.getElementById('root') as HTMLElement).render(
    <main className={styles.overview}>
      {shown.map(([name, group]) => (
        <GroupView key={name} name={name} group={group} />
      ))}
    </main>,
  )
}

function GroupView({ name, group }: { name: string; group: Group }) {
  return (
    <section aria-label={name}>
      <h1>{name}</h1>
      {elementsOf(group).length > 0 && (
        <figure>
          {views.map((view) => (
            <Pages key={view.name} group={name} view={view} />
          ))}
        </figure>
      )}
      {callsOf(group).map((call, index) => (
        <figure key={call.name}>
          <figcaption>{call.name}</figcaption>
          {views.map((view) => (
            <Frame key={view.name} title={call.name} view={view} address={`group=${name}&call=${index}`} />
          ))}
        </figure>
      ))}
    </section>
  )
}

/** Shows each screenful of a group in a frame of its own. The first frame reports how many screenfuls there are. */
function Pages({ group, view }: { group: string; view: View }) {
  const [count, setCount] = useState(1)
  return [...Array(count).keys()].map((page) => (
    <Frame
      key={page}
      title={`${group} ${page + 1}`}
      view={view}
      address={`group=${group}&page=${page}`}
      onPages={setCount}
    />
  ))
}

function Frame({ title, view, address, onPages }: FrameProps) {
  const { name, width, height, letters } = view
  const frame = useRef<HTMLIFrameElement>(null)
  useEffect(() => {
    const { current } = frame
    if (!current) return
    // The new frames are drawn at once, because `takePictures.ts` counts them next.
    const tell = (event: Event) => flushSync(() => onPages?.((event as CustomEvent<number>).detail))
    current.addEventListener('pages', tell)
    loadInTurn(current, `${location.pathname}?${address}&letters=${letters}`)
  }, [address, letters, onPages])
  return <iframe ref={frame} title={`${title}, ${name}`} width={width} height={height} />
}

interface FrameProps {
  title: string
  view: View
  address: string
  onPages?(count: number): void
}

/** Loads four frames at a time, because browsers refuse the requests of all frames at once. */
function loadInTurn(frame: HTMLIFrameElement, address: string) {
  const lane = lanes.shift() ?? Promise.resolve()
  const load = () =>
    new Promise<void>((shown) => {
      frame.addEventListener('shown', () => shown(), { once: true })
      frame.src = address
    })
  lanes.push(lane.then(load))
}

const lanes = Array.from({ length: 4 }, () => Promise.resolve())

const views = [
  { name: 'phone', width: 390, height: 844, letters: 1 },
  { name: 'large letters', width: 390, height: 844, letters: 1.5 },
  { name: 'tablet', width: 1280, height: 800, letters: 1 },
]

type View = (typeof views)[number]
