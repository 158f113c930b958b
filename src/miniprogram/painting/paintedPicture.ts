import type { MiniAppElementHolder } from '../host/MiniAppElementStore'
import { bytesToBase64 } from '../values/base64'
import { readNodeSize } from '../values/lengths'
import { isMap } from '../values/readers'
import { MiniAppCanvasReplay } from './MiniAppCanvasReplay'

/** Returns the picture that a "custom_paint" shows, as PNG in base64. Empty if the element has no size. */
export async function paintedPicture({ state, store }: MiniAppElementHolder) {
  const size = readNodeSize(state.node)
  const canvas = document.createElement('canvas')
  canvas.width = size.width
  canvas.height = size.height
  const context = canvas.getContext('2d')
  const { attributes } = state.node
  const commands = isMap(attributes) && Array.isArray(attributes.commands) ? attributes.commands : undefined
  if (context) new MiniAppCanvasReplay(commands, store.host.images).paint(context, size)
  const picture = await new Promise<Blob | null>((resolve) => canvas.toBlob(resolve))
  return picture ? bytesToBase64(new Uint8Array(await picture.arrayBuffer())) : ''
}
