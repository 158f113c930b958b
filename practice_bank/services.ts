import type { Calls } from './Call'
import { categoryCalls } from './calls/categories'
import { certificateCalls, paperCalls } from './calls/certificates'
import { cloudCertificateCalls } from './calls/cloudCertificates'
import { councilCalls } from './calls/council'
import { dashboardCalls, dashboardFileCalls } from './calls/dashboard'
import { appVersionCalls, deviceCalls } from './calls/device'
import { intrustCalls, sealCalls } from './calls/deviceKeys'
import { documentActionCalls } from './calls/documentActions'
import { documentDetailCalls } from './calls/documentDetail'
import { documentCalls } from './calls/documents'
import { ecardCalls } from './calls/ecard'
import { fileCalls, recordFileCalls } from './calls/files'
import { documentFilterCalls, textFilterCalls } from './calls/filters'
import { leaderCalls } from './calls/leaders'
import { meetingCalls } from './calls/meetings'
import { missionActionCalls } from './calls/missionActions'
import { missionDetailCalls } from './calls/missionDetail'
import { missionCalls } from './calls/missions'
import { parameterCalls } from './calls/parameters'
import { parleyCalls } from './calls/parley'
import { peopleCalls } from './calls/people'
import { promulgationCalls, promulgationFormCalls } from './calls/promulgation'
import { reportCalls } from './calls/reports'
import { scheduleCalls } from './calls/schedules'
import { signatureCalls } from './calls/signatures'
import { signInCalls, signOutCalls } from './calls/signIn'
import { signingCalls } from './calls/signing'
import { signListCalls } from './calls/signLists'
import { signRequestCalls } from './calls/signRequests'
import { signTextCalls } from './calls/signText'
import { templateCalls } from './calls/templates'
import { assistantCalls, textActionCalls } from './calls/textActions'
import { textCalls } from './calls/texts'
import { managerCalls, transferCalls } from './calls/transfer'
import { unitCalls } from './calls/units'
import { uploadCalls } from './calls/uploads'

/**
 * Every service of the bank: the setting with its address (`base`), its path on this server (`at`), and its calls. Each
 * service answers only its own calls.
 */
const services: readonly Service[] = [
  {
    base: 'BASE_URL_AUTHEN',
    at: '/authen/',
    calls: { ...signInCalls, ...categoryCalls, ...unitCalls, ...assistantCalls },
  },
  {
    base: 'BASE_URL_COMMON',
    at: '/common/',
    calls: { ...peopleCalls, ...managerCalls, ...appVersionCalls, ...parameterCalls },
  },
  {
    base: 'BASE_URL_DOCUMENT',
    at: '/document/',
    calls: {
      ...documentFilterCalls,
      ...documentCalls,
      ...documentDetailCalls,
      ...documentActionCalls,
      ...transferCalls,
      ...promulgationCalls,
      ...templateCalls,
      ...reportCalls,
    },
  },
  {
    base: 'BASE_URL_SIGN',
    at: '/sign/',
    calls: {
      ...textCalls,
      ...signTextCalls,
      ...textActionCalls,
      ...promulgationFormCalls,
      ...signListCalls,
      ...signRequestCalls,
      ...textFilterCalls,
      ...deviceCalls,
      ...ecardCalls,
      ...signingCalls,
      ...certificateCalls,
      ...cloudCertificateCalls,
      ...intrustCalls,
      ...sealCalls,
    },
  },
  {
    base: 'BASE_URL_FILE',
    at: '/file/',
    calls: { ...fileCalls, ...uploadCalls, ...signatureCalls, ...dashboardFileCalls, ...paperCalls },
  },
  {
    base: 'BASE_URL_CALENDAR',
    at: '/calendar/',
    calls: { ...meetingCalls, ...leaderCalls, ...scheduleCalls, ...councilCalls, ...recordFileCalls },
  },
  {
    base: 'BASE_URL_MISSION',
    at: '/mission/',
    calls: { ...missionCalls, ...missionDetailCalls, ...missionActionCalls },
  },
  { base: 'BASE_URL_DASHBOARD', at: '/dashboard/', calls: dashboardCalls },
  { base: 'BASE_URL_PARLEY', at: '/parley/', calls: parleyCalls },
  { base: 'KEY_CLOAK_URL_BANK_LOGOUT', at: '/identity/bank/logout', calls: signOutCalls },
  { base: 'KEY_CLOAK_URL_MEMBER_LOGOUT', at: '/identity/member/logout', calls: signOutCalls },
]

interface Service {
  readonly base: string
  readonly at: string
  readonly calls: Calls
}

/** Returns the lines of the application's settings with the addresses of the services. */
export const addressesAt = (origin: string) => services.map(({ base, at }) => `${base}=${origin}${at}`)

export function findCall(pathname: string) {
  const service = services.find(({ at }) => pathname.startsWith(at))
  // A sign-out has no further path after `at`, so its whole path is used.
  const path = withoutSlash(pathname.slice(service?.at.length)) || withoutSlash(pathname)
  return {
    base: service?.base ?? '',
    path,
    // Every object also has properties such as "constructor", which are no calls.
    handler: service && Object.hasOwn(service.calls, path) ? service.calls[path] : undefined,
    needsToken: !/^(public|identity)\//.test(path),
  }
}

/** Some paths of the application begin with a slash, which has no meaning. */
export const withoutSlash = (path: string) => path.replace(/^\/+/, '')
