import { TriangleAlert } from 'lucide-react'
import { type Refusal, refusalOf } from '../../network/refusalOf'
import { Logger } from '../../platform/Logger'
import { EcardRepository } from '../../services/ecard/EcardRepository'
import { whileBusy } from '../../ui_kit/busy/whileBusy'
import { NoticeDialog } from '../../ui_kit/dialogs/NoticeDialog'
import { PictureMessage } from '../../ui_kit/dialogs/PictureMessage'
import { navigation } from '../../ui_kit/navigator/NavigationService'
import { stillHere } from '../../ui_kit/navigator/stillHere'
import type { TextKey } from '../../ui_kit/texts/keys'
import { translate } from '../../ui_kit/texts/LanguageController'
import { showStatusToast } from '../../ui_kit/toasts/toasts'

/**
 * Fetches the e-card of the person with this user name and shows it, or tells why there is none. Whoever has been led
 * elsewhere meanwhile hears nothing of it.
 */
export async function openEcard(userName: string, place: Place) {
  const isStillHere = stillHere()
  // Its code comes meanwhile. What goes wrong with that is told when it opens.
  navigation.load('/eCard').catch(() => {})
  try {
    const card = await whileBusy(() => new EcardRepository().getData(userName))
    if (!isStillHere()) return
    if (card) void navigation.open('/eCard', card)
    else showStatusToast('error', translate('error_unknown'))
  } catch (error) {
    Logger.info('openEcard', error)
    if (isStillHere()) tell(place, refusalOf(error))
  }
}

/** On the sign-in page, or where the person is signed in. */
type Place = 'signIn' | 'inside'

function tell(place: Place, refusal: Refusal | null) {
  const known = refusals.get(refusal?.code ?? '')?.[place]
  if (known?.notice) void showEcardNotice(translate(known.notice))
  else if (known?.toast) showStatusToast('error', translate(known.toast))
  else if (known?.words) showStatusToast('error', known.words)
  else showStatusToast('error', (place === 'inside' && refusal?.message) || translate('error_unknown'))
}

/** What people read for each code of the service. Signed in they read its own message where nothing stands here. */
const refusals: ReadonlyMap<string, { readonly [In in Place]?: Told }> = new Map([
  ['-999', { signIn: { words: '[Mã lỗi -999] Tên đăng nhập hoặc mật khẩu không đúng' } }],
  ['-901', { signIn: { toast: 'acc_not_exist' } }],
  ['-902', { signIn: { words: '[Mã lỗi -902] Đăng nhập keycloak thất bại' } }],
  // There is no card for this person.
  ['-904', { signIn: { notice: 'ecard_message' } }],
  // The person has never signed in on this device.
  ['-905', { signIn: { notice: 'ecard_message_register' }, inside: { toast: 'ecard_message_register' } }],
])

interface Told {
  /** In a dialog. */
  readonly notice?: TextKey
  readonly toast?: TextKey
  /** The same in both languages. */
  readonly words?: string
}

const showEcardNotice = (message: string) =>
  navigation.show(() => (
    <NoticeDialog buttonLabel={translate('understood')}>
      <PictureMessage icon={TriangleAlert}>{message}</PictureMessage>
    </NoticeDialog>
  ))
