import type { MiniAppHost } from '../host/MiniAppHost'

/**
 * The channels that every mini-program can call, by name. Each host makes channels of its own.
 *
 *   MiniAppChannelRegistry.register('platform_detection_method_channel', () => ({
 *     methods: { check_android_platform: () => true },
 *   }))
 */
export const MiniAppChannelRegistry = {
  register: (name: string, make: MakeChannel) => void channels.set(name, make),
  makeFor: (host: MiniAppHost) => new Map([...channels].map(([name, make]) => [name, make(host)] as const)),
}

const channels = new Map<string, MakeChannel>()

export type MakeChannel = (host: MiniAppHost) => MiniAppChannel

export interface MiniAppChannel {
  /** The methods that scripts can call. If one fails, the script is told why. */
  readonly methods?: Readonly<Record<string, (params: never) => unknown>>
  /** Answers calls of unknown methods. Without `otherwise`, such calls fail. */
  otherwise?(): unknown
  /** Calls `tell` for each event, from a "listen" of the script to its "cancel". Returns a function that ends this. */
  listen?(tell: (event: unknown) => void): () => void
}
