import { readFile } from 'node:fs/promises'
import { join } from 'node:path'
import type { startWebKit } from '../../tooling/webkit.ts'

/**
 * Checks that the wheels of the time picker draw their rows. Rows have a size even if they aren't drawn. So this takes
 * a picture, hides the rows, and checks that the next picture differs.
 */
export async function drawsWheels({ webkit, address, output }: Shown) {
  await webkit.resize({ width: 447, height: 844 })
  await webkit.open(`${address}dev/gallery.html?group=times`)
  while (!(await webkit.run(() => document.querySelector('[data-shown]') !== null))) await aMoment()
  const pictures = [join(output, 'wheels.png'), join(output, 'wheels-without-rows.png')] as const
  await webkit.picture(pictures[0])
  await webkit.run(() => {
    const rows = document.querySelector<HTMLElement>('[data-rwp-options]')
    if (rows) rows.style.display = 'none'
  })
  await webkit.picture(pictures[1])
  const [all, without] = await Promise.all(pictures.map((path) => readFile(path)))
  if (without && all?.equals(without)) throw new Error('Wheels show nothing but what is chosen.')
}

interface Shown {
  webkit: Awaited<ReturnType<typeof startWebKit>>
  address: string
  /** The folder for these pictures. */
  output: string
}

const aMoment = () => new Promise((resolve) => setTimeout(resolve, 100))
