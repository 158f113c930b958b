import { int, record, text, unwritten } from '../../models/record'
import { ApiClient } from '../../network/ApiClient'
import { registry } from '../../state/ServiceRegistry'

/** The latest version that is published for one kind of device. */
export class AppVersionModel extends record(
  'AppVersionModel',
  {
    /** See `deviceKinds`. */
    os: int(),
    versionName: text(),
    appLink: unwritten(text()),
    /** 1 if people with an older version should update. */
    isUpdate: unwritten(int()),
    note: unwritten(text()),
  },
  { prints: ['os', 'versionName'] },
) {}

/** The service's number for each kind of device. */
const deviceKinds = { mobileAndroid: 0, tablet: 1, mobileIos: 2, ipad: 3 } as const

export class AppVersionRepository {
  constructor(private readonly client = registry.get(ApiClient)) {}

  /** Works before the sign-in, too. */
  async currentVersion(kind: keyof typeof deviceKinds, installed: string, signal?: AbortSignal) {
    const query = { os: deviceKinds[kind], versionName: installed }
    const reply = await this.client.get('public/app-version/v1.0/get-current-version', { query, signal })
    return AppVersionModel.fromJson(reply.decodedData())
  }
}
