import { DeviceTable } from './DeviceTable'
import { inTime } from './inTime'
import { Logger } from './Logger'

/**
 * Stores settings and lists on this device, without encryption. Settings are available at once, even before the first
 * page is drawn. Cached lists are asynchronous, because they can be larger than the 5 MB that browsers allow for
 * settings.
 */
export const Prefs = {
  /** "" when nothing is stored. */
  getString: (key: string) => storage()?.getItem(key) ?? '',
  getBoolOrTrue: (key: string) => storage()?.getItem(key) !== 'false',
  setString: (key: string, value: string) => write(key, value),
  setBool: (key: string, value: boolean) => write(key, String(value)),
  remove: (key: string) => storage()?.removeItem(key),

  isVietnamese: () => Prefs.getBoolOrTrue('isVi'),
  getLastAccount: () => Prefs.getString('accountNearest'),
  setLastAccount: (userName: string) => Prefs.setString('accountNearest', accountKey(userName)),

  /** How the person signs documents. -1 if they haven't chosen yet. */
  getSignType: (userName: string) => Number(Prefs.getString(`${accountKey(userName)}typeSign`) || -1),
  saveSignType: (userName: string, type: number) =>
    Prefs.setString(`${accountKey(userName)}typeSign`, `${type}`),

  /** The texts that the mini-program has stored, by its own keys. */
  getMiniProgramTexts: () =>
    Object.fromEntries(
      miniProgramKeys().map((key) => [key.slice(miniProgramId.length), Prefs.getString(key)]),
    ),
  /** Replaces the text under this key. If there is no room for the new text, the old one is removed all the same. */
  setMiniProgramText(key: string, value: string) {
    const name = `${miniProgramId}${key}`
    storage()?.removeItem(name)
    const lengths = miniProgramKeys().map((key) => key.length + Prefs.getString(key).length)
    const taken = lengths.reduce((sum, length) => sum + length, 0)
    if (taken + name.length + value.length <= miniProgramRoom) write(name, value)
    else Logger.info('MiniApp', `${key}: There is no room for this text`)
  },
  removeMiniProgramText: (key: string) => storage()?.removeItem(`${miniProgramId}${key}`),
  /** Call this together with `clearPictures`, so that the next person finds nothing. */
  clearMiniProgramTexts() {
    for (const key of miniProgramKeys()) storage()?.removeItem(key)
  },

  /** "" if the list has to be fetched. Another window of the application may have cleared it. */
  getCachedList: async (key: CachedList) =>
    (await inTime(cachedLists.get(key), databaseTimeout).catch(logged)) ?? '',
  setCachedList: (key: CachedList, json: string) => cachedLists.put(key, json).catch(logged),
  /** Call this at every start and sign-out: cached lists are for one run and one person. */
  clearCachedLists() {
    clearing = inTime(cachedLists.clear(), databaseTimeout).catch(logged)
    return clearing
  },
  /** Waits until `clearCachedLists` has finished. */
  cachedListsCleared: () => clearing,
}

/** The id of Parley, the only mini-program. All keys that Parley stores begin with it. */
export const miniProgramId = 'com.orsabank.parley'

/**
 * The most that the mini-program may store, in letters. This is a fifth of what browsers allow, so the application
 * always has room.
 */
const miniProgramRoom = 1_000_000

const miniProgramKeys = () => Object.keys(storage() ?? {}).filter((key) => key.startsWith(miniProgramId))

/** Converts a user name for use in keys. People may type capitals and spaces differently each time. */
export const accountKey = (userName: string) => userName.trim().toLowerCase()

type CachedList =
  | 'listEmployeeSwapLocal'
  | 'listEmployeeAddMemberLocal'
  | 'listEmployeeTransferDocument'
  | 'listOrganization'
  | 'listRootOrganization'
  | 'listSearchOrganization'

const cachedLists = new DeviceTable<string>('cached-lists')
let clearing: Promise<unknown> = Promise.resolve()

/** In milliseconds. Another window, or the device itself, may block the database. */
const databaseTimeout = 5000

/** Logs the failure and goes on, because people can work without these data. */
const logged = (error: unknown) => Logger.info('Prefs', error)

/** Returns whether the browser has stored the value. */
function write(key: string, value: string) {
  try {
    const place = storage()
    place?.setItem(key, value)
    return place !== null
  } catch (error) {
    // There is no room for the new value. Remove the old one, because it may belong to the person before.
    storage()?.removeItem(key)
    logged(error)
    return false
  }
}

/** Null if the person doesn't allow the browser to store anything. */
function storage(): Storage | null {
  try {
    return globalThis.localStorage ?? null
  } catch {
    return null
  }
}
