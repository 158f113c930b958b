import type { MiniAppHost } from '../host/MiniAppHost'
import type { JsonMap } from '../values/readers'
import type { MiniAppChannel } from './MiniAppChannelRegistry'

/**
 * Handles the messages "platform_channel": the script calls a channel of the application, or answers a call of the
 * host.
 */
export async function onPlatformChannel(host: MiniAppHost, message: JsonMap) {
  const { event, method: name, beInvokeMethod: method, beInvokeParams: params, seqId } = message
  if (event === 'callbackResult') return host.answered(seqId as string, message.result)
  if (event !== 'invokeMethod') return
  const post = (message: JsonMap) =>
    host.postMessage({ type: 'platform_channel', message: { ...message, seqId } })

  const channel = host.channels.get(`${name}`)
  if (channel?.listen) {
    host.listening.get(name)?.()
    host.listening.delete(name)
    const tell = (result: unknown) => post({ event: 'callbackEventSink', method: name, result })
    if (method === 'listen') host.listening.set(name, channel.listen(tell))
    return
  }
  try {
    post({ event: 'callbackResult', result: (await call(channel, `${method}`, params)) ?? null })
  } catch (error) {
    const reason = error instanceof Error ? error.message : String(error)
    post({ event: 'callbackResult', result: `ERROR: ${reason}` })
  }
}

/** Calls a method of a registered channel. Unknown channels and methods fail, unless the channel has an `otherwise`. */
function call(channel: MiniAppChannel | undefined, method: string, params: unknown) {
  if (!channel) throw new Error('There is no such channel')
  const { methods = {}, otherwise = notImplemented } = channel
  const run = Object.hasOwn(methods, method) ? methods[method] : otherwise
  return run?.(params as never)
}

function notImplemented(): never {
  throw new Error('NOT IMPLEMENTED')
}
