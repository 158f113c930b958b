import { flushSync } from 'react-dom'
import { createRoot } from 'react-dom/client'

const root = createRoot(document.getElementById('root') as HTMLElement)
const rows = Array.from({ length: 500 }, (_, index) => index + 1)

window.clearRows = async () => {
  flushSync(() => root.render(null))
  await new Promise(requestAnimationFrame)
}

const draw = () =>
  flushSync(() =>
    root.render(
      rows.map((row) => (
        <div key={row}>
          <b>{row}</b> <button type="button">Bạch An Na</button>
        </div>
      )),
    ),
  )
document.getElementById('draw')?.addEventListener('click', draw)

/** Draws a page of rows, and returns the milliseconds until they are visible. */
window.drawRows = async () => {
  await window.clearRows()
  const start = performance.now()
  draw()
  // When the next task runs, the frame with the rows has been drawn.
  await new Promise((drawn) => requestAnimationFrame(() => setTimeout(drawn)))
  return performance.now() - start
}

declare global {
  interface Window {
    clearRows(): Promise<void>
    drawRows(): Promise<number>
  }
}
