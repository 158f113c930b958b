import type { startWebKit } from '../../tooling/webkit.ts'

/** Checks that a tap on a field selects its text, so that the first typed letter replaces all of it. */
export async function typesOver({ webkit, address }: Shown) {
  await webkit.resize({ width: 447, height: 844 })
  await webkit.open(`${address}dev/gallery.html?group=units`)
  await webkit.tap('Ngân hàng Orsa')
  await webkit.type('Ngân hàng Orsa', 'h')
  const text = await webkit.run(() => (document.activeElement as HTMLInputElement).value)
  if (text !== 'h') throw new Error(`A field whose text is typed over holds "${text}".`)
}

interface Shown {
  webkit: Awaited<ReturnType<typeof startWebKit>>
  address: string
}
