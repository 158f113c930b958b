import { readFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import { join } from 'node:path'
import { initWasm, Resvg } from '@resvg/resvg-wasm'
import type { Plugin } from 'vite'
import { bundle } from './bundle.ts'

const root = join(import.meta.dirname, '..')

/** Adds the files that devices need to install the application, and to receive messages while it is closed. */
export function installation(): Plugin {
  return {
    name: 'installation',
    apply: 'build',
    transformIndexHtml: (_, { path }) =>
      path === '/index.html'
        ? [
            { tag: 'link', injectTo: 'head', attrs: { rel: 'manifest', href: 'manifest.webmanifest' } },
            { tag: 'link', injectTo: 'head', attrs: { rel: 'apple-touch-icon', href: iosIcon.src } },
          ]
        : [],
    async generateBundle() {
      const emit = (fileName: string, source: string | Uint8Array) =>
        this.emitFile({ type: 'asset', fileName, source })
      emit('manifest.webmanifest', JSON.stringify(manifest))
      emit('pushWorker.js', await bundle('src/platform/push/pushWorker.ts'))
      renderer ??= initWasm(
        readFileSync(createRequire(import.meta.url).resolve('@resvg/resvg-wasm/index_bg.wasm')),
      )
      await renderer
      for (const icon of [...icons, iosIcon]) emit(icon.src, drawIcon(icon))
    },
  }
}

/** The program that draws the icons. It can be started only once in each process. */
let renderer: Promise<void> | undefined

/** Devices cut maskable icons to a circle or another shape, so they have a wider margin. */
const icons = [192, 512].flatMap((size) => [
  { src: `assets/images/icon-${size}.png`, size, purpose: 'any', margin: 6 },
  { src: `assets/images/icon-${size}-maskable.png`, size, purpose: 'maskable', margin: 30 },
])
const iosIcon = { src: 'assets/images/icon-180.png', size: 180, margin: 20 }

const manifest = {
  name: 'Tessel',
  short_name: 'Tessel',
  lang: 'vi',
  start_url: './',
  display: 'standalone',
  theme_color: '#ffffff',
  background_color: '#ffffff',
  icons: icons.map(({ src, size, purpose }) => ({
    src,
    sizes: `${size}x${size}`,
    type: 'image/png',
    purpose,
  })),
}

/** The margin is in units of the drawing, which is 180 wide. */
function drawIcon({ size, margin }: { size: number; margin: number }) {
  const drawing = readFileSync(join(root, 'assets/images/app_icon.svg'), 'utf8')
  const width = 180 + 2 * margin
  const withMargin = drawing.replace('0 0 180 180', `${-margin} ${-margin} ${width} ${width}`)
  return new Resvg(withMargin, { background: '#ffffff', fitTo: { mode: 'width', value: size } })
    .render()
    .asPng()
}
