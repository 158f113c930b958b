import { SignErrorDataMessage } from '../../../network/envelopes'
import { Outcome } from '../../../network/Outcome'
import { SignChallenge } from '../../../services/certificates/SignChallenge'
import { DeviceInfo } from '../../../services/device/DeviceInfo'
import { refusedWith } from '../../../services/sign/refusedWith'
import type { CloudSignature } from '../../../shared/certificates/CloudSignature'
import { cloudDevicesChanged } from '../../../shared/certificates/cloudDevice'
import type { VerificationOutcome } from '../../../shared/certificates/VerificationRequest'
import { lookUp } from '../../../ui_kit/busy/lookUp'
import { send } from '../../../ui_kit/busy/send'
import { NamedScreen } from '../../../ui_kit/navigator/NamedScreen'
import { navigation } from '../../../ui_kit/navigator/NavigationService'
import { translate } from '../../../ui_kit/texts/LanguageController'
import { showStatusToast } from '../../../ui_kit/toasts/toasts'
import type { Sending } from './sendings'
import { type ToSign, textIdsOf } from './ToSign'
import { SignType } from './waysToSign'

/**
 * The ways to sign for which one of the person's devices has to agree. The functions return null if nothing was signed
 * and no further message is needed.
 */
export const deviceWays: Readonly<Record<number, SignWithDevice>> = {
  [SignType.viettelCloudCA]: signWithCloud,
  [SignType.intrustCA]: signWithKey,
}

export type SignWithDevice = (
  call: Sending['call'],
  toSign: ToSign,
  /** Called if the signature succeeds after another outcome was returned. */
  signedLate: CloudSignature['signedLate'],
) => Promise<Outcome<SignErrorDataMessage> | null>

/** Signs with Viettel Cloud CA. People who close the sheet before there is a result are told later. */
async function signWithCloud(
  call: Sending['call'],
  toSign: ToSign,
  signedLate: CloudSignature['signedLate'],
) {
  if (!(await lookUp(() => navigation.load('CloudCaSignSheet'), translate('check_internet')))) return null
  let isSent = false
  const signature = {
    isMultiSign: !('detail' in toSign),
    textIds: textIdsOf(toSign),
    send(certificate: { certificateNumber: string; deviceId: string }) {
      isSent = true
      return call(certificate)
    },
    signedLate,
  }
  const outcome = await navigation.show<Outcome<SignErrorDataMessage>>(
    (close) => <NamedScreen name="CloudCaSignSheet" args={signature} close={close} />,
    { leaveBy: 'back' },
  )
  if (outcome?.kind === 'unclear') showStatusToast('error', translate('sign_error_unknown_exception'))
  // Another device may have removed the registration of this one, so load the devices again.
  if (outcome?.refusal) cloudDevicesChanged()
  return outcome ?? (isSent ? new Outcome<SignErrorDataMessage>('unclear') : null)
}

/**
 * Signs with a key of this device. The bank sends a challenge, and the signature only counts when the key has answered
 * it.
 */
async function signWithKey(call: Sending['call'], toSign: ToSign) {
  const certificate = await navigation.showNamed('ChooseSigningCertificateSheet')
  if (!certificate) return null
  const { caInfoId, certificateNumber } = certificate
  const isMultiSign = !('detail' in toSign)
  const { deviceId } = await DeviceInfo.collect()
  const by = { deviceId, caInfoId, certificateNumber: isMultiSign ? certificateNumber : undefined }
  const asked = await send([textIdsOf(toSign), by], () => call(by), {
    success: '',
    failure: (refusal) => (refusal ? '' : translate('check_internet')),
    // If the answer is lost, nothing is signed, because this device hasn't confirmed the signature yet.
    unclear: () => translate('not_signed_yet'),
  })
  if (!asked.isDone) return asked.refusal ? asked : null
  const { signWithDevice, challenge, traceId, createDate } = asked.value ?? new SignErrorDataMessage()
  const isForThisDevice = signWithDevice === 2 && challenge && traceId && createDate
  if (!isForThisDevice) {
    showStatusToast('error', translate('device_not_of_certificate'))
    return isMultiSign ? null : refusedWith(new SignErrorDataMessage(failed))
  }
  const request = new SignChallenge({
    ...{ challenge, traceId, createDate, channel: 'Tessel', certNumber: certificateNumber },
    content: 'detail' in toSign ? toSign.detail.title : translate('texts_to_confirm'),
    isMultiSign: Number(isMultiSign),
  })
  const status = await navigation.openDetail('VerificationRequestScreen', { request, isOwn: true })
  if (status === 'accepted') return new Outcome('done', asked.value)
  if (status === 'unclear') return new Outcome<SignErrorDataMessage>('unclear')
  return refusedWith(new SignErrorDataMessage(notConfirmed[status ?? 'wait'] ?? failed))
}

const failed = { errorCode: '101', message: 'Có lỗi trong quá trình xử lý' }

const notConfirmed: { readonly [Status in VerificationOutcome]?: typeof failed } = {
  reject: { errorCode: '102', message: 'Yêu cầu xác thực bị từ chối' },
  overdue: { errorCode: '103', message: 'Hết hạn xác thực ký' },
}
