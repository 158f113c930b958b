import { subDays } from 'date-fns'
import { formatDate } from '../../src/models/dates'
import { ApiClient } from '../../src/network/ApiClient'
import type { ReceivedDocument } from '../../src/services/documents/ReceivedDocument'
import { sessionFiles } from '../../src/services/files/sessionFiles'
import { ReportEntry } from '../../src/services/reports/ReportEntry'
import { chooseDocuments } from '../../src/shared/documents/DocumentPickerScreen'
import { BiometricLogin } from '../../src/signin/biometrics/BiometricLogin'
import { performLogout } from '../../src/signin/performLogout'
import { registry } from '../../src/state/ServiceRegistry'
import { perSession, SessionStore } from '../../src/state/Session'
import { navigation } from '../../src/ui_kit/navigator/NavigationService'
import { certificateTrials } from './certificateTrials'
import { fileTrials } from './fileTrials'
import { LayersPage } from './LayersPage'
import { practise } from './practise'
import { signTrials } from './signTrials'
import { textTrials } from './textTrials'

/** The buttons of the try-out page, by title and label. Most of them need somebody who is signed in. */
export const trials: Readonly<Record<string, Readonly<Record<string, () => unknown>>>> = {
  Screens: {
    'Main screen': () => navigation.resetTo('/MainScreen'),
    Documents: () => void navigation.open('/documentList'),
    'Pick documents': pickDocuments,
    'Report 88': openReport88,
    'Pages, dialogs and sheets': () => navigation.openPage(() => <LayersPage number={1} />),
  },
  Calls: {
    'People in charge': askPeopleInCharge,
    'Answered after 5 s': () => askWhenAnswered({ delay: 5000 }),
    'Refused with 400': () => askWhenAnswered({ status: 400 }),
    'Refused with 500': () => askWhenAnswered({ status: 500 }),
    'Refused with 401': () => askWhenAnswered({ status: 401 }),
  },
  Files: fileTrials,
  'Texts to sign': textTrials,
  Signing: signTrials,
  Certificates: certificateTrials,
  Session: {
    'expires_in 3': () => liveFor(3),
    'Sign out': performLogout,
  },
  Device: {
    'Push message': () => practise('push', { data: messageToMe() }),
    'Finger or face': BiometricLogin.authenticate,
    'Hand over a file': handOverFile,
  },
}

function askPeopleInCharge() {
  return registry.get(ApiClient).ask('text/v1.0/pic-list', { type: 1, ids: [7, 9] })
}

async function askWhenAnswered(reply: { status?: number; delay?: number }) {
  await practise('replies', { path: 'text/v1.0/pic-list', ...reply })
  return askPeopleInCharge()
}

function messageToMe() {
  const { employeeId } = SessionStore.current.user
  const mission = { feature_id: 'mission_leader_assignment', mission_id: 7, receiver_id: employeeId }
  const texts = { title: 'Nhiệm vụ mới', content: 'Rà soát hạn mức tín dụng quý I' }
  return { body: JSON.stringify({ ...mission, ...texts }) }
}

function liveFor(seconds: number) {
  const session = SessionStore.current
  session.expiresIn = seconds
  session.setTokenExpiry(seconds)
  session.watcher.restart()
}

const latestPick = perSession(() => ({ documents: [] as readonly ReceivedDocument[] }))

async function pickDocuments() {
  const picked = latestPick()
  picked.documents = (await chooseDocuments(picked.documents)) ?? picked.documents
  return picked.documents.map(({ documentId }) => documentId)
}

/** This report contains the documents 5005 and 5006. */
function openReport88() {
  const report = new ReportEntry({ reportDate: formatDate('yyyy-MM-dd', subDays(new Date(), 5)) })
  void navigation.openDetail('/report-document', { report, reportId: 88 })
}

/** Saves a file that contains a script. The browser must only download it: as a page, it would run the script. */
function handOverFile() {
  const files = sessionFiles()
  files.put('Báo cáo.html', new Blob(['<script>alert(1)</script>'], { type: 'text/html' }))
  files.openFileExternally('Báo cáo.html')
}
