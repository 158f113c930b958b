import { createRoot } from 'react-dom/client'
import { openPdf } from '../../src/features/files/openPdf'
import { PagesView } from '../../src/features/files/PagesView'
import { DownloadInfoModel } from '../../src/network/DownloadInfoModel'
import { downloadInParts } from '../../src/network/downloadInParts'
import { request } from '../../src/network/request'

declare global {
  interface Window {
    showPages(): Promise<void>
    /** Scrolls from the first page to the last. */
    scrollPages(): Promise<void>
  }
}

const downloads: Record<string, () => Promise<unknown>> = {
  '#parts': async () => {
    const { key, ...info } = await (await fetch('/parts.json')).json()
    return downloadInParts(DownloadInfoModel.fromJson(info), {
      key,
      fetchPart: (part, call) => request(`/${part}`, call),
    })
  },
  // Loads nothing, to measure the memory of the page itself.
  '#none': () => new Promise((done) => setTimeout(done, 500)),
  '#plain': async () => (await fetch('/file', { cache: 'no-store' })).blob(),
}

const download = downloads[location.hash]
if (download) {
  const start = performance.now()
  document.title = await download().then(
    () => `${Math.round(performance.now() - start)}`,
    (error) => `Failed: ${error}`,
  )
}

window.showPages = async () => {
  const pages = await openPdf(await (await fetch('/pages.pdf')).blob())
  createRoot(document.body).render(
    <div style={{ display: 'flex', height: 800 }}>
      <PagesView pages={pages} quarterTurns={0} page={0} onPage={() => {}} drawFailed={() => null} label="" />
    </div>,
  )
}

window.scrollPages = async () => {
  const scroller = document.querySelector('[data-pages]') as HTMLElement
  for (scroller.scrollTop = 0; ; scroller.scrollTop += 500) {
    // Wait until the visible pages are drawn.
    await new Promise((drawn) => setTimeout(drawn, 60))
    if (scroller.scrollTop + scroller.clientHeight >= scroller.scrollHeight - 1) return
  }
}
