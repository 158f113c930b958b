import { useEffect, useRef, useState } from 'react'
import { flushSync } from 'react-dom'
import { createRoot } from 'react-dom/client'
import styles from './overview.module.css'
import { signInForFrames } from './session'
import { callsOf, elementsOf, type Group, groups } from './table'

/** All groups, each screen at phone and tablet size side by side; `?only=rows` one of them. */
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
          {sizes.map((size) => (
            <Pages key={size.width} group={name} size={size} />
          ))}
        </figure>
      )}
      {callsOf(group).map((call, index) => (
        <figure key={call.name}>
          <figcaption>{call.name}</figcaption>
          {sizes.map((size) => (
            <Frame key={size.width} title={call.name} size={size} address={`group=${name}&call=${index}`} />
          ))}
        </figure>
      ))}
    </section>
  )
}

/** As many screenfuls as the elements need, which the first of them tells. */
function Pages({ group, size }: { group: string; size: Size }) {
  const [count, setCount] = useState(1)
  return [...Array(count).keys()].map((page) => (
    <Frame
      key={page}
      title={`${group} ${page + 1}`}
      size={size}
      address={`group=${group}&page=${page}`}
      onPages={setCount}
    />
  ))
}

function Frame({ title, size, address, onPages }: FrameProps) {
  const frame = useRef<HTMLIFrameElement>(null)
  useEffect(() => {
    const { current } = frame
    if (!current) return
    // At once: whoever takes the pictures counts the frames next.
    const tell = (event: Event) => flushSync(() => onPages?.((event as CustomEvent<number>).detail))
    current.addEventListener('pages', tell)
    loadInTurn(current, `${location.pathname}?${address}`)
  }, [address, onPages])
  return <iframe ref={frame} title={title} {...size} />
}

interface FrameProps {
  title: string
  size: Size
  address: string
  onPages?(count: number): void
}

/** Four at a time: a browser refuses the requests of all frames at once. */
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

const sizes = [
  { width: 390, height: 844 },
  { width: 1280, height: 800 },
]

type Size = (typeof sizes)[number]
