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

/** Signs people in, and loads what the services know of the person and the bank's settings. */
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

  /** Returns the bank's public key as hexadecimal text. The session key is enciphered with it before it is sent. */
  async serverPublicKey(): Promise<string> {
    const { data } = await this.client.get('auth/v1.0/get-public-key')
    return (data as { strPublicKey?: string }).strPublicKey ?? ''
  }

  /** Loads the person's record. This call is the first one that gives the service the session key. */
  async userInfo(loginName: string, deviceName: string): Promise<unknown> {
    const reply = await this.client.post('user/v4.0/info', { loginName, deviceName }, { handsOverKey: true })
    if (!reply.isSuccess) throw new SignInRefused(reply.errorCode, reply.message)
    return reply.decodedData(parseInOrder)
  }

  /** Returns the roles of the person with this `employeeId`. By default they are those of the signed-in person. */
  async userInfoDetail(employeeId?: number): Promise<UserOrgRoles> {
    const options = { failure: 'Error', handsOverKey: employeeId !== undefined }
    return UserOrgRoles.fromJson(await this.client.ask('user/v1.0/info/detail', employeeId, options))
  }

  /** Loads the number of unread items in Parley. Returns zeros if that fails. */
  async userDetailCounters(): Promise<UnreadCounters> {
    try {
      return UnreadCounters.fromJson(await this.parleyClient.post('user/v1.0/detail-user'))
    } catch (error) {
      Logger.error('AuthRepository', 'user/v1.0/detail-user error:', error)
      return new UnreadCounters()
    }
  }

  /** Returns the values of this type that the bank configures for everybody. */
  async findCategory(typeCode: string): Promise<readonly SystemCategory[]> {
    const found = await this.client.ask('category/v1.0/find-by-type-code', typeCode, { failure: 'Error' })
    return SystemCategory.listFromJson(found ?? [])
  }
}

function refusalCode({ status, text }: Reply) {
  const { errorCode } = ResponseCommon.parse(text)
  return /^-?\d+$/.test(errorCode) ? errorCode : `${status}`
}
