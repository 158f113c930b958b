import { type Call, type Calls, Refusal } from '../Call'
import { cloudDevicesOf, nextRegistration } from '../certificates'
import { cloudAccountOf, componentsOf, issueToken, signaturesOf } from '../cloudAuthority'
import { oneTimePassword, refusingInData } from '../enrolments'

export const cloudCertificateCalls: Calls = refusingInData(
  {
    /** The certificate never changes here, so only the id is checked. */
    'sign-vt-cloud-ca/v1.0/certificate': ({ person, body }: Call<{ userId: string }>) => {
      if (body.userId !== `${person.id}`)
        throw new Refusal('9191', 'Không tìm thấy chứng thư của số giấy tờ này')
    },

    // ---- devices ----

    'sign-vt-cloud-ca/v1.0/request-otp': ({ person, body }: Call<{ userId: string }>) => {
      if (body.userId !== cloudAccountOf(person)) throw new Refusal('9192', '')
      const sentTo = person.mobile || `090000${person.id}`
      const otpInfo = [{ otpType: 'SMS_OTP', sentTo, otp: '' }]
      return { authType: 'OTP', accessToken: '', tokenType: 'bearer', expiresIn: 60, otpInfo }
    },
    'sign-vt-cloud-ca/v1.0/verify-otp': ({ bank, person, body }: Call<{ userId: string; otp: string }>) => {
      if (body.userId !== cloudAccountOf(person) || body.otp !== oneTimePassword)
        throw new Refusal('9193', '')
      return issueToken(bank, person)
    },
    /** The authority must know the device already: see `registerAtAuthority`. */
    'sign-vt-cloud-ca/v1.0/registered-device': ({ bank, person, body }: Call<RegisteredDevice>) => {
      const devices = cloudDevicesOf(bank, person)
      if (body.userId !== `${person.id}` || !componentsOf(bank, person).has(body.deviceIdVT)) {
        throw new Refusal('9191', '')
      }
      if (devices.length >= 5) throw new Refusal('9194', '')
      devices.push({
        id: nextRegistration(bank),
        cloudId: body.deviceIdVT,
        name: body.deviceName,
        deviceId: body.deviceIdOrsa,
        registeredAt: bank.now(),
      })
    },
    'sign-vt-cloud-ca/v1.0/request-remove-device': (call: Call<{ deviceIdVT: string }>) =>
      void findDevice(call),
    'sign-vt-cloud-ca/v1.0/remove-registered-device': (call: Call<{ deviceIdVT: string }>) => {
      const devices = cloudDevicesOf(call.bank, call.person)
      devices.splice(devices.indexOf(findDevice(call)), 1)
    },

    // ---- signatures ----

    'sign-vt-cloud-ca/v1.0/get-access-token': ({ bank, person }) => issueToken(bank, person),
    'sign-vt-cloud-ca/v1.0/get-pending-sign': ({ bank, person, body }: Call<{ textId: number }>) =>
      signaturesOf(bank, person)
        .filter(({ textId, state }) => textId === body.textId && state === 'waits')
        .map(({ textId, transactionId, title }) => ({
          request: `request-${transactionId}`,
          transactionId,
          hashAlgorithm: 'SHA256',
          title,
          textId: `${textId}`,
        })),
    /** The `errorCode` is "38" until the person has confirmed the signature. */
    'sign-vt-cloud-ca/v1.0/result-sign': ({ bank, person, body }: Call<{ transactionId: string }>) => {
      const signature = signaturesOf(bank, person).find((each) => each.transactionId === body.transactionId)
      if (!signature) throw new Refusal('404', 'Không tìm thấy giao dịch ký')
      const results = {
        waits: ['38', 'Chờ xác nhận trên thiết bị'],
        signed: ['0', `${signature.count}/${signature.count} văn bản`],
        failed: ['45', 'Văn bản đã được xử lý'],
      } as const
      const [errorCode, message] = results[signature.state]
      return { errorCode, message, reason: [], solution: [] }
    },
  },
  'envelope',
)

interface RegisteredDevice {
  readonly userId: string
  readonly deviceIdVT: string
  readonly deviceIdOrsa: string
  readonly deviceName: string
}

function findDevice({ bank, person, body }: Call<{ deviceIdVT: string }>) {
  const device = cloudDevicesOf(bank, person).find(({ cloudId }) => cloudId === body.deviceIdVT)
  if (!device) throw new Refusal('404', 'Không tìm thấy thiết bị')
  return device
}
