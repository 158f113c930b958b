import { biometricService } from './biometrics'
import { envValue } from './configuration'
import { Prefs } from './Prefs'
import { practiceDevice } from './practiceDevice'
import type { CaCertificateEntry, CaComponent, CaRequest } from './RemoteCaChannel'

const { viettelDeviceId, viettelAnswer } = practiceDevice

/** Calls the authority of the practice bank, after a check of finger or face. */
export const practiceCa: CaComponent | null =
  viettelDeviceId === null
    ? null
    : {
        getDevice: async () => viettelDeviceId,
        registerDevice: (request) => answer('register', request),
        requestAuthen: (request) => answer('approve', request),
      }

async function answer(call: 'register' | 'approve', request: CaRequest): Promise<CaCertificateEntry> {
  if (viettelAnswer === 'silent') return new Promise(() => {})
  const hasAgreed =
    viettelAnswer === 'yes' && (await (await biometricService())?.authenticate(Prefs.getLastAccount()))
  if (!hasAgreed)
    return { resultType: 'false', Code: 'CA-4', responseErrorMessage: 'Xác thực không thành công' }
  const { ok } = await fetch(`${envValue('PRACTICE_BANK')}/practice/authority/${call}`, {
    method: 'POST',
    body: JSON.stringify({ ...request, deviceId: viettelDeviceId }),
  })
  return { resultType: `${ok}`, Code: ok ? '000' : 'CA-1', responseErrorMessage: '' }
}
