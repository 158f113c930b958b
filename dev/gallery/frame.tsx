import { startApp } from '../../src/app/startApp'
import { navigation } from '../../src/ui_kit/navigator/NavigationService'
import styles from './frame.module.css'
import { joinSession } from './session'
import { callsOf, elementsOf, type Group, groups } from './table'

/**
 * One screen of the gallery, in the real application: `?group=buttons` are the elements of a group, to be
 * scrolled, with `&page=0` their first screenful, and with `&call=0` it is what the first call opens.
 */
export async function start(address: URLSearchParams) {
  // A browser has six connections to the bank: push messages would keep those of all other frames.
  Object.assign(window, { EventSource: class {} })
  await startApp()
  await joinSession()
  const group = groups[address.get('group') ?? ''] ?? {}
  const calls = callsOf(group)
  const call = address.get('call')
  if (call) calls[Number(call)]?.open()
  else void navigation.openPage(() => <Elements group={group} page={address.get('page')} />)

  const own = navigation.state.layers.length
  window.gallery = {
    calls: calls.map(({ name }) => name),
    async open(index) {
      for (const layer of navigation.state.layers.slice(own).reverse()) layer.close()
      calls[index]?.open()
      await atRest()
    },
  }
  await atRest()
  document.body.toggleAttribute('data-shown', true)
}

/** Flows through columns, and on to the right of the screen: each page shows the next screenful. */
function Elements({ group, page }: { group: Group; page: string | null }) {
  const show = (columns: HTMLElement | null) => {
    if (!columns || page === null) return
    const { scrollWidth, clientWidth } = columns
    columns.scrollLeft = Number(page) * clientWidth
    const pages = Math.ceil(scrollWidth / clientWidth - 0.1)
    window.frameElement?.dispatchEvent(new CustomEvent('pages', { detail: pages }))
  }
  return (
    <main ref={show} className={page === null ? styles.scroller : styles.columns}>
      {elementsOf(group).map(({ name, element }) => (
        <figure key={name} className={styles.element}>
          <figcaption>{name}</figcaption>
          {element}
        </figure>
      ))}
    </main>
  )
}

/** Pages slide in and pickers ask the bank: this waits until nothing changes any more. */
async function atRest() {
  let lastChange = performance.now()
  const changes = new MutationObserver(() => {
    lastChange = performance.now()
  })
  changes.observe(document.body, { subtree: true, childList: true, attributes: true })
  while (performance.now() - lastChange < 250 || document.querySelector('[aria-busy=true]')) {
    await new Promise((resolve) => setTimeout(resolve, 50))
  }
  changes.disconnect()
}

declare global {
  interface Window {
    /** For journeys that look at all states of a group without loading the application for each. */
    gallery: { readonly calls: readonly string[]; open(call: number): Promise<void> }
  }
}
