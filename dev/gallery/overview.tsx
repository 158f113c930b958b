import { useState } from 'react'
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
      {elementsOf(group).length > 0 && <Pages group={name} />}
      {callsOf(group).map((call, index) => (
        <figure key={call.name}>
          <figcaption>{call.name}</figcaption>
          {sizes.map((size) => (
            <iframe
              key={size.width}
              {...size}
              title={call.name}
              src={`${location.pathname}?group=${name}&call=${index}`}
            />
          ))}
        </figure>
      ))}
    </section>
  )
}

/** As many screenfuls as the elements need, which the first of them tells. */
function Pages({ group }: { group: string }) {
  return (
    <figure>
      {sizes.map((size) => (
        <PagesOfSize key={size.width} group={group} size={size} />
      ))}
    </figure>
  )
}

function PagesOfSize({ group, size }: { group: string; size: (typeof sizes)[number] }) {
  const [count, setCount] = useState(1)
  const listen = (frame: HTMLIFrameElement | null) =>
    frame?.addEventListener('pages', (event) => setCount((event as CustomEvent<number>).detail))
  return [...Array(count).keys()].map((page) => (
    <iframe
      key={page}
      ref={page === 0 ? listen : undefined}
      {...size}
      title={`${group} ${page + 1}`}
      src={`${location.pathname}?group=${group}&page=${page}`}
    />
  ))
}

const sizes = [
  { width: 390, height: 844 },
  { width: 1280, height: 800 },
]
