import { randomUUID } from 'node:crypto'
import { type Call, type Calls, Refusal, Reply } from '../Call'
import { ecardOf } from '../data/ecards'
import { people } from '../data/people'
import { devicesOf } from './device'

interface AskedCard {
  readonly data: { readonly deviceId: string; readonly userName: string }
  readonly realm: string
}

export const ecardCalls: Calls = {
  /** This call needs no sign-in. So only devices on which the person has signed in before get the card. */
  'public/e-card/v1.0/get-data': ({ bank, body: { data, realm } }: Call<AskedCard>) => {
    const person = people.find((each) => each.userName === data.userName && each.realm === realm)
    if (!person) throw new Refusal('-901', 'Tài khoản không tồn tại', 400)
    const employee = ecardOf(person)
    if (!employee) throw new Refusal('-904', 'Chưa có danh thiếp điện tử cho tài khoản này', 400)
    if (!devicesOf(bank, person).has(data.deviceId)) {
      throw new Refusal('-905', 'Tài khoản chưa đăng nhập trên thiết bị này', 400)
    }
    return new Reply({
      timestamp: bank.now().toISOString(),
      soaErrorCode: 0,
      message: '',
      data: {
        url: `https://e-card.orsa.example/${randomUUID()}`,
        urlHiddenPhone: `https://e-card.orsa.example/${randomUUID()}`,
        expiredTime: 30,
        ecard: { employee },
      },
    })
  },
}
