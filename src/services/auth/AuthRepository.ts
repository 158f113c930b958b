import { parseInOrder } from '../../models/parseInOrder'
import { SystemCategory } from '../../models/SystemCategory'
import { UnreadCounters } from '../../models/UnreadCounters'
import { UserOrgRoles } from '../../models/UserOrgRoles'
import { ApiClient, headerText } from '../../network/ApiClient'
import { ResponseCommon } from '../../network/envelopes'
import { ParleyApiClient } from '../../network/ParleyApiClient'
import type { Reply } from '../../network/request'
import { Logger } from '../../platform/Logger'
import { registry } from '../../state/ServiceRegistry'
import { TokenReply } from '../../state/Session'
import type { Account } from './account'
import { postBeforeSignIn } from './postBeforeSignIn'
import { SignInRefused } from './SignInRefused'

/** The sign-in, and what the services know of the person and of the bank's settings. */
export class AuthRepository {
  constructor(
    private readonly client = registry.get(ApiClient),
    private readonly parleyClient = registry.get(ParleyApiClient),
  ) {}

  async login(account: Account, password: string): Promise<TokenReply> {
    const { loginName: username } = account
    const reply = await postBeforeSignIn(
      ['BASE_URL_AUTHEN', 'public/auth/v1.0/login'],
      account,
      { username, password },
      { 'x-qx-user': headerText(username) },
    )
    if (reply.status !== 200) throw new SignInRefused(refusalCode(reply))
    return TokenReply.fromJsonString(reply.text)
  }

  /** The key under which a session key is handed over, as hexadecimal text. */
  async serverPublicKey(): Promise<string> {
    const { data } = await this.client.get('auth/v1.0/get-public-key')
    return (data as { strPublicKey?: string }).strPublicKey ?? ''
  }

  /** The person's record, and the first call that tells the service the session key. */
  async userInfo(loginName: string, deviceName: string): Promise<unknown> {
    const reply = await this.client.post('user/v4.0/info', { loginName, deviceName }, { handsOverKey: true })
    if (!reply.isSuccess) throw new SignInRefused(reply.errorCode, reply.message)
    return reply.decodedData(parseInOrder)
  }

  /** Of the person with this `employeeId`; without one, of the signed-in person. */
  async userInfoDetail(employeeId?: number): Promise<UserOrgRoles> {
    const options = { failure: 'Error', handsOverKey: employeeId !== undefined }
    return UserOrgRoles.fromJson(await this.client.ask('user/v1.0/info/detail', employeeId, options))
  }

  /** What the sibling product has for the person. Nobody waits for it in vain. */
  async userDetailCounters(): Promise<UnreadCounters> {
    try {
      return UnreadCounters.fromJson(await this.parleyClient.post('user/v1.0/detail-user'))
    } catch (error) {
      Logger.error('AuthRepository', 'user/v1.0/detail-user error:', error)
      return new UnreadCounters()
    }
  }

  /** The values that the bank has set for everybody under this type. */
  async findCategory(typeCode: string): Promise<readonly SystemCategory[]> {
    const found = await this.client.ask('category/v1.0/find-by-type-code', typeCode, { failure: 'Error' })
    return SystemCategory.listFromJson(found ?? [])
  }
}

/** The code in the body says more than the status, if there is one. */
function refusalCode({ status, text }: Reply) {
  const { errorCode } = ResponseCommon.parse(text)
  return /^-?\d+$/.test(errorCode) ? errorCode : `${status}`
}
