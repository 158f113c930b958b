import type { Bank } from '../Bank'
import { type Call, type Calls, envelope, Refusal, Reply } from '../Call'
import { people } from '../data/people'
import { practicePassword } from '../data/practicePeople'
import { beginSession, endSession, sessionSeconds } from '../sessions'

interface SignIn {
  readonly data: { readonly username: string; readonly password: string }
  readonly realm: string
}

/** Passwords that tests have changed, by user name. */
export const newPasswords = (bank: Bank) => bank.keep('passwords', () => new Map<string, string>())

export const signInCalls: Calls = {
  'public/auth/v1.0/login': ({ bank, body: { data, realm } }: Call<SignIn>) => {
    const person = people.find((each) => each.userName === data.username && each.realm === realm)
    if (!person || data.password !== (newPasswords(bank).get(data.username) ?? practicePassword)) {
      throw new Refusal('401', 'Tên đăng nhập hoặc mật khẩu không đúng', 401)
    }
    if (person.isLocked) throw new Refusal('403', 'Tài khoản đã bị khóa', 403)
    const session = beginSession(bank, person)
    return new Reply({
      access_token: session.accessToken,
      expires_in: sessionSeconds,
      refresh_expires_in: sessionSeconds,
      refresh_token: session.refreshToken,
      token_type: 'Bearer',
      session_state: 'practice',
      scope: 'profile',
    })
  },

  'auth/v1.0/get-public-key': ({ bank }) =>
    new Reply(envelope({ strPublicKey: bank.keys.session.publicKey })),
}

export const signOutCalls: Calls = {
  'identity/bank/logout': signOut,
  'identity/member/logout': signOut,
}

function signOut({ bank, body }: Call<FormData>) {
  endSession(bank, body.get('refresh_token'))
  return new Reply('', 204)
}
