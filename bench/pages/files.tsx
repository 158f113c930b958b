import { createRoot } from 'react-dom/client'
import { openPdf } from '../../src/features/files/openPdf'
import { PagesView } from '../../src/features/files/PagesView'
import { DownloadInfoModel } from '../../src/network/DownloadInfoModel'
import { downloadInParts } from '../../src/network/downloadInParts'
import { request } from '../../src/network/request'
import type { CipherKey } from '../../src/network/sessionCipher'

declare global {
  interface Window {
    /** Milliseconds until the whole file is there. */
    fetchInParts(info: object, key: CipherKey): Promise<number>
    fetchPlain(): Promise<number>
    showPages(): Promise<void>
    /** From the first page to the last. */
    scrollPages(): Promise<void>
  }
}

window.fetchInParts = async (info, key) => {
  const start = performance.now()
  const fetchPart = async (part: number, signal: AbortSignal) =>
    (await request(`/${part}`, { signal, isFile: true })).file as Blob
  await downloadInParts(DownloadInfoModel.fromJson(info), { fetchPart, key })
  return performance.now() - start
}

window.fetchPlain = async () => {
  const start = performance.now()
  await (await fetch('/file', { cache: 'no-store' })).blob()
  return performance.now() - start
}

window.showPages = async () => {
  const pages = await openPdf(await (await fetch('/pages.pdf')).blob())
  createRoot(document.body).render(
    <div style={{ display: 'flex', height: 800 }}>
      <PagesView pages={pages} quarterTurns={0} page={0} onPage={() => {}} label="" />
    </div>,
  )
}

window.scrollPages = async () => {
  const scroller = document.querySelector('[data-pages]') as HTMLElement
  for (scroller.scrollTop = 0; ; scroller.scrollTop += 500) {
    // Long enough for the pages in sight to be drawn.
    await new Promise((drawn) => setTimeout(drawn, 60))
    if (scroller.scrollTop + scroller.clientHeight >= scroller.scrollHeight - 1) return
  }
}
