import { useSyncExternalStore } from 'react'
import type { MiniAppElementHolder } from '../host/MiniAppElementStore'
import type { LinkedObjects } from '../protocol/ScriptControllers'

/** Returns the object that the script has linked to this element. The script may also link it later. */
export const useLinked = <Type>(
  objects: LinkedObjects<Type>,
  { hashCode }: MiniAppElementHolder,
  find = () => objects.of(hashCode),
) => useSyncExternalStore(objects.subscribe, find)
