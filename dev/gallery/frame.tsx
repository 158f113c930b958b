import { startApp } from '../../src/app/startApp'
import { LoadingOverlay } from '../../src/ui_kit/busy/LoadingOverlay'
import { navigation } from '../../src/ui_kit/navigator/NavigationService'
import { toasts } from '../../src/ui_kit/toasts/toasts'
import styles from './frame.module.css'
import { joinSession } from './session'
import { callsOf, elementsOf, type Group, groups } from './table'

/**
 * Shows one screen of the gallery in the real application. `?group=buttons` shows the elements of a group on a page
 * that scrolls. `&page=0` shows only their first screenful, and `&call=0` runs the first call of the group, which opens
 * a dialog, for example. `&letters=1.5` makes the text larger, as people can do on their device.
 */
export async function start(address: URLSearchParams) {
  // A browser has six connections to the bank. If all frames listened for push messages, none would be left.
  Object.assign(window, { EventSource: class {} })
  document.documentElement.style.fontSize = `${16 * Number(address.get('letters') ?? 1)}px`
  await startApp()
  await joinSession()
  const group = groups[address.get('group') ?? ''] ?? {}
  const call = address.get('call')
  const page = address.get('page')
  if (call) callsOf(group)[Number(call)]?.open()
  else openElements(group, page !== null)
  await atRest()
  if (page) turnTo(Number(page))
  window.gallery = allScreens()
  document.body.toggleAttribute('data-shown', true)
  window.frameElement?.dispatchEvent(new Event('shown'))
}

const openElements = (group: Group, isPaged = false) =>
  void navigation.openPage(() => (
    <main className={isPaged ? styles.columns : styles.scroller}>
      {elementsOf(group).map(({ name, element }) => (
        <figure key={name} className={styles.element}>
          <figcaption>{name}</figcaption>
          {element}
        </figure>
      ))}
    </main>
  ))

/** Shows another screenful. The elements fill columns, which continue to the right of the screen. */
function turnTo(page: number) {
  const columns = document.querySelector<HTMLElement>(`.${styles.columns}`)
  if (!columns) return
  const pages = Math.ceil(columns.scrollWidth / columns.clientWidth - 0.1)
  columns.style.translate = `${-100 * page}%`
  window.frameElement?.dispatchEvent(new CustomEvent('pages', { detail: pages }))
}

function allScreens(): Window['gallery'] {
  const screens = Object.entries(groups).flatMap(([name, group]) => [
    { name, open: () => openElements(group) },
    ...callsOf(group),
  ])
  return {
    screens: screens.map(({ name }) => name),
    async open(index) {
      for (const layer of navigation.state.layers.slice(1).reverse()) layer.close()
      toasts.closeAll()
      if (LoadingOverlay.isBusy) LoadingOverlay.end()
      screens[index]?.open()
      await atRest()
    },
  }
}

/**
 * Waits for the first change, and then until nothing changes any more, because pages slide in and pickers load their
 * data.
 */
async function atRest() {
  const start = performance.now()
  let lastChange = Number.POSITIVE_INFINITY
  const changes = new MutationObserver(() => {
    lastChange = performance.now()
  })
  changes.observe(document.body, { subtree: true, childList: true, attributes: true })
  const isMoving = () =>
    performance.now() - lastChange < 250 || document.querySelector('[aria-busy=true]') !== null
  // Stop after five seconds, because some controls are shown in their loading state, which never ends.
  while (isMoving() && performance.now() - start < 5000) {
    await new Promise((resolve) => setTimeout(resolve, 50))
  }
  changes.disconnect()
}

declare global {
  interface Window {
    /** Lets tests open one screen after another by its index in `screens`, without loading the application again. */
    gallery: { readonly screens: readonly string[]; open(screen: number): Promise<void> }
  }
}
