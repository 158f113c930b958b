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
 * Loads a person's e-card and shows it, or tells people why there is none. Shows nothing if they have left the screen
 * meanwhile.
 */
export async function openEcard(userName: string, place: Place) {
  const isStillHere = stillHere()
  // Loads the code of the screen at the same time. If that fails, people are told when the screen opens.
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

/** Whether people open the card on the sign-in page, or after the sign-in. */
type Place = 'signIn' | 'inside'

function tell(place: Place, refusal: Refusal | null) {
  const known = refusals.get(refusal?.code ?? '')?.[place]
  if (known?.notice) void showEcardNotice(translate(known.notice))
  else if (known?.toast) showStatusToast('error', translate(known.toast))
  else if (known?.words) showStatusToast('error', known.words)
  else showStatusToast('error', (place === 'inside' && refusal?.message) || translate('error_unknown'))
}

/**
 * The messages for the error codes of the service. For other codes, people who are signed in see the service's own
 * message.
 */
const refusals: ReadonlyMap<string, { readonly [In in Place]?: Told }> = new Map([
  ['-999', { signIn: { words: '[Mã lỗi -999] Tên đăng nhập hoặc mật khẩu không đúng' } }],
  ['-901', { signIn: { toast: 'acc_not_exist' } }],
  ['-902', { signIn: { words: '[Mã lỗi -902] Đăng nhập keycloak thất bại' } }],
  // This person has no card.
  ['-904', { signIn: { notice: 'ecard_message' } }],
  // The person has never signed in on this device.
  ['-905', { signIn: { notice: 'ecard_message_register' }, inside: { toast: 'ecard_message_register' } }],
])

interface Told {
  /** Shown in a dialog. */
  readonly notice?: TextKey
  readonly toast?: TextKey
  /** A text that is the same in both languages. */
  readonly words?: string
}

const showEcardNotice = (message: string) =>
  navigation.show(() => (
    <NoticeDialog buttonLabel={translate('understood')}>
      <PictureMessage icon={TriangleAlert}>{message}</PictureMessage>
    </NoticeDialog>
  ))
