import type { MiniAppHost } from '../host/MiniAppHost'
import { type JsonMap, read, required, strictMap, strictText, strictWhole } from '../values/readers'

/** Handles messages that name a method and the `hashCode` of an object of the script. Unknown methods are ignored. */
export const commandTable =
  (methods: Readonly<Record<string, Command>>) => (host: MiniAppHost, message: JsonMap) => {
    const { method, hashCode, params } = read(command, message)
    if (method !== undefined && Object.hasOwn(methods, method)) methods[method]?.(host, hashCode, params)
  }

type Command = (host: MiniAppHost, hashCode: number, params: JsonMap | undefined) => unknown

const command = { method: strictText, hashCode: required(strictWhole), params: strictMap }
