import type { MiniAppHost } from '../host/MiniAppHost'

/**
 * The channels that every mini-program can call, by name. Each host makes its own.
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
  /** What it answers. A method that fails tells the script why. */
  readonly methods?: Readonly<Record<string, (params: never) => unknown>>
  /** For methods that it doesn't have; without it they fail. */
  otherwise?(): unknown
  /** Tells what happens, from a "listen" of the script to its "cancel". Gives what ends it. */
  listen?(tell: (event: unknown) => void): () => void
}
