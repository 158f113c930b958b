import { fetchPicture } from '../../platform/pictureCache/fetchPicture'
import { wait } from '../../platform/wait'
import type { MiniAppHost } from '../host/MiniAppHost'
import { paintedPicture } from '../painting/paintedPicture'
import { base64ToBytes } from '../values/base64'
import { isMap, type JsonMap } from '../values/readers'

/** Handles the message "custom_paint": the script asks for the picture of an element, or sends new drawing commands. */
export async function onCustomPaint(host: MiniAppHost, { event, target, seqId, commands }: JsonMap) {
  if (event === 'fetchImage') {
    const element = host.elementStore.find(target)
    if (element?.state.node.name !== 'custom_paint') return
    const data = await paintedPicture(element)
    host.postMessage({ type: 'custom_paint', message: { event: 'onFetchImageResult', seqId, data } })
  }
  if (event === 'asyncPaint') {
    await wait(32)
    const element = host.elementStore.find(target)
    const attributes = element?.state.node.attributes
    if (isMap(attributes)) element?.changed({ attributes: { ...attributes, commands } })
  }
}

/** Handles the message "decode_drawable": loads a picture for the commands "drawImage" and "drawImageRect". */
export async function decodeDrawable(host: MiniAppHost, { type, target, url, data }: JsonMap) {
  if (typeof target !== 'number') return
  if (type === 'dispose') return host.images.dispose(target)
  try {
    if (type === 'networkImage' && typeof url === 'string')
      await host.images.decode(target, await fetchPicture(new URL(url, document.baseURI).href))
    if (type === 'memoryImage' && typeof data === 'string')
      await host.images.decode(target, new Blob([base64ToBytes(data)]))
  } catch (error) {
    host.postMessage({ type: 'decode_drawable', message: { event: 'onError', target, error: `${error}` } })
  }
}
