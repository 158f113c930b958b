import { ResponseCommon } from '../../network/envelopes'
import { accountOf } from '../auth/account'
import { postBeforeSignIn } from '../auth/postBeforeSignIn'
import { DeviceInfo } from '../device/DeviceInfo'
import { EcardReply } from './EcardReply'

export class EcardRepository {
  /**
   * Loads a person's e-card. `userName` is the name that the person types to sign in. The service only checks the
   * device, so no session is needed.
   */
  async getData(userName: string) {
    const account = accountOf(userName)
    const { deviceId } = await DeviceInfo.collect()
    const reply = await postBeforeSignIn(['BASE_URL_SIGN', 'public/e-card/v1.0/get-data'], account, {
      deviceId,
      userName: account.loginName,
    })
    if (reply.status !== 200) throw new Error('There is no card', { cause: ResponseCommon.parse(reply.text) })
    return EcardReply.fromJsonString(reply.text).data?.with({ userName })
  }
}
