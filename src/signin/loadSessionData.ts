import { bytesToHex, randomBytes } from '@noble/ciphers/utils.js'
import type { SystemCategory } from '../models/SystemCategory'
import { UserInfo } from '../models/UserInfo'
import { request } from '../network/request'
import { buildMode, envValue } from '../platform/configuration'
import { describeDevice } from '../platform/device'
import { AuthRepository } from '../services/auth/AuthRepository'
import { documentFilterCatalog, statusFilters, textFilterCatalog } from '../services/documents/filterCatalogs'
import { FileRepository } from '../services/files/FileRepository'
import type { Session } from '../state/Session'

/** Loads what all screens need: keys, the person's record and rights, catalogues, the mini-program. */
export async function loadSessionData(session: Session, loginName: string) {
  const auth = new AuthRepository()
  session.deviceModel = (await describeDevice()).model
  session.serverPublicKey = await auth.serverPublicKey()
  Object.assign(session, newSessionKey())
  if (!session.serverPublicKey || !session.sessionKey || !session.sessionIv) throw new Error('Cannot object')

  // This call hands over the session key, which the services need for the calls below.
  session.user = UserInfo.fromJson(await auth.userInfo(loginName, session.deviceModel))
  await Promise.all([
    loadRights(session, auth),
    loadBatchSizes(session, auth),
    loadUnreadTotal(session, auth),
    textFilterCatalog(session).get(),
    // The next two calls may fail. The document lists repeat them if needed.
    statusFilters(session).show(),
    documentFilterCatalog(session).show(),
    loadProfileImage(session),
    loadMiniProgramPackage(session),
  ])
}

/**
 * Returns a key of 32 and an IV of 16 hexadecimal digits. Outside production all sessions share them, so that testers
 * can read the calls.
 */
const newSessionKey = () =>
  buildMode() === 'prod'
    ? { sessionKey: bytesToHex(randomBytes(16)), sessionIv: bytesToHex(randomBytes(8)) }
    : { sessionKey: envValue('SESSION_AES_KEY'), sessionIv: envValue('SESSION_AES_IV') }

async function loadRights(session: Session, auth: AuthRepository) {
  const [orgRoles, topManagement, authorisedSigners] = await Promise.all([
    auth.userInfoDetail(),
    auth.findCategory('TGD'),
    auth.findCategory('SIGN_UQ'),
  ])
  const topIds = topManagement.map(numberOf)
  session.orgRoles = orgRoles
  session.isTgd = topIds.includes(session.user.employeeId)
  session.hasTgdLeader = orgRoles.lstLeader.some((id) => topIds.includes(id))
  session.isSignUq = authorisedSigners.map(numberOf).includes(session.user.employeeId)
}

async function loadBatchSizes(session: Session, auth: AuthRepository) {
  const [approval, multipleSign] = await Promise.all([
    auth.findCategory('SIZE_APPROVAL'),
    auth.findCategory('MULTIPLE_SIGN'),
  ])
  const size = approval.find(({ code }) => code === 'SIZE_APPROVAL')
  session.approvalBatchSize = (size && numberOf(size)) ?? null
  const multiSize = multipleSign.find(({ code }) => code === 'SIZE_APPROVAL_MULTIPLE_SIGN_VTCA')
  session.multiSignBatchSize = (multiSize && numberOf(multiSize)) ?? 30
}

async function loadUnreadTotal(session: Session, auth: AuthRepository) {
  if (session.accountType !== 'bank') return
  const { initiativeNotRead, opinionNotRead } = await auth.userDetailCounters()
  session.unreadTotal = initiativeNotRead + opinionNotRead
}

async function loadProfileImage(session: Session) {
  const [image] = await new FileRepository().findProfileImages([session.user.employeeId])
  session.profileImage = image ?? null
}

/** Downloaded once, and used until the page is reloaded. The package of a newer version wouldn't run in this one. */
let miniProgramPackage: Uint8Array | null = null

async function loadMiniProgramPackage(session: Session) {
  miniProgramPackage ??= await fetchMiniProgramPackage(session)
  session.miniProgramPackage = miniProgramPackage
}

async function fetchMiniProgramPackage(session: Session) {
  const name = { dev: 'app_dev.vlpk', staging: 'app_uat.vlpk', prod: 'app_live.vlpk' }[buildMode()]
  const { status, bytes } = await request(`assets/raw/${name}`, {
    signal: session.ending,
    // The browser may cache the package, but always asks the server whether there is a newer one.
    send: (address, { signal }) => fetch(address, { signal, cache: 'no-cache' }),
  })
  if (status !== 200) throw new Error(`${name} did not come (${status})`)
  return bytes
}

const numberOf = ({ value }: SystemCategory) => (/^\s*-?\d+\s*$/.test(value) ? Number(value) : null)
