import { CryptoHelper } from '../../network/CryptoHelper'
import { type Reply, request } from '../../network/request'
import { serviceAddress } from '../../network/servicePaths'
import { envValue } from '../../platform/configuration'
import type { Account } from './account'

/** Sends a request without token and session key, because nobody is signed in yet. */
export async function postBeforeSignIn(
  [setting, path]: readonly [setting: string, path: string],
  { realm }: Account,
  body: object,
  headers: Readonly<Record<string, string>> = {},
): Promise<Reply> {
  const data = await CryptoHelper.rsaEncryptHex(envValue('AUTHEN_PUBLIC_KEY'), JSON.stringify(body))
  return request(serviceAddress(setting, path), {
    headers: { 'Content-Type': 'application/json', 'cache-control': 'no-cache', ...headers },
    body: JSON.stringify({ data, realm, pkey: '1' }),
  })
}
