import { DeviceTable } from './DeviceTable'
import { inTime } from './inTime'
import { Logger } from './Logger'

/**
 * What the application remembers on this device, in clear. Settings are read at once, also before the first
 * paint; cached lists can be larger than the 5 MB that a browser keeps of those, so they are waited for.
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

  /** How the person signs documents; -1 before there is a choice. */
  getSignType: (userName: string) => Number(Prefs.getString(`${accountKey(userName)}typeSign`) || -1),
  saveSignType: (userName: string, type: number) =>
    Prefs.setString(`${accountKey(userName)}typeSign`, `${type}`),

  /** The texts that a mini-program has stored, by its own keys. */
  getMiniProgramTexts: () =>
    Object.fromEntries(
      miniProgramKeys().map((key) => [key.slice(miniProgramId.length), Prefs.getString(key)]),
    ),
  /** One for which there is no room is refused, and takes the former one with it. */
  setMiniProgramText(key: string, value: string) {
    const name = `${miniProgramId}${key}`
    storage()?.removeItem(name)
    const lengths = miniProgramKeys().map((key) => key.length + Prefs.getString(key).length)
    const taken = lengths.reduce((sum, length) => sum + length, 0)
    if (taken + name.length + value.length <= miniProgramRoom) write(name, value)
    else Logger.info('MiniApp', `${key}: There is no room for this text`)
  },
  removeMiniProgramText: (key: string) => storage()?.removeItem(`${miniProgramId}${key}`),
  /** Together with the pictures: the next person must not find them. */
  clearMiniProgramTexts() {
    for (const key of miniProgramKeys()) storage()?.removeItem(key)
  },

  /** "" when it has to be fetched: another window of the application may have cleared it. */
  getCachedList: async (key: CachedList) => (await inTime(cachedLists.get(key), limit).catch(logged)) ?? '',
  setCachedList: (key: CachedList, json: string) => cachedLists.put(key, json).catch(logged),
  /** At every start and sign-out: cached lists last for one run and one person. */
  clearCachedLists() {
    clearing = inTime(cachedLists.clear(), limit).catch(logged)
    return clearing
  },
  /** Waits for the last clearing. */
  cachedListsCleared: () => clearing,
}

/** Of the sibling product, the only one. The keys of what it stores begin with it. */
export const miniProgramId = 'com.orsabank.parley'

/** In letters: a fifth of what browsers keep, so that the application can always store its own. */
const miniProgramRoom = 1_000_000

const miniProgramKeys = () => Object.keys(storage() ?? {}).filter((key) => key.startsWith(miniProgramId))

/** Under which name the device remembers something of a person, however the name was typed. */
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

/** In milliseconds. The database can be silent: another window, or the device itself, may hold it up. */
const limit = 5000

/** What the browser can't keep is not remembered: nobody's work depends on it. */
const logged = (error: unknown) => Logger.info('Prefs', error)

/** False when the browser doesn't keep it. */
function write(key: string, value: string) {
  try {
    const place = storage()
    place?.setItem(key, value)
    return place !== null
  } catch (error) {
    // There is no room. The former value is no longer true: it could name the person before.
    storage()?.removeItem(key)
    logged(error)
    return false
  }
}

/** Null where the person forbids the browser to store anything: then nothing is remembered. */
function storage(): Storage | null {
  try {
    return globalThis.localStorage ?? null
  } catch {
    return null
  }
}
