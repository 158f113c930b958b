import { isWholePicture } from './isWholePicture'
import type { Pages } from './pages'

export async function openPicture(content: Blob): Promise<Pages> {
  const address = URL.createObjectURL(content)
  const element = new Image()
  element.alt = ''
  element.src = address
  try {
    await element.decode()
    if (!isWholePicture(await content.arrayBuffer())) throw new Error('The end of the picture is missing')
  } catch (error) {
    URL.revokeObjectURL(address)
    throw error
  }
  const ratio = element.naturalWidth / element.naturalHeight
  return {
    count: 1,
    ratio,
    draw: async () => ({ element, ratio }),
    close: () => URL.revokeObjectURL(address),
  }
}
