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
    /** 1 asks those with an older version to update. */
    isUpdate: unwritten(int()),
    note: unwritten(text()),
  },
  { prints: ['os', 'versionName'] },
) {}

/** As the service numbers them. */
const deviceKinds = { mobileAndroid: 0, tablet: 1, mobileIos: 2, ipad: 3 } as const

export class AppVersionRepository {
  constructor(private readonly client = registry.get(ApiClient)) {}

  /** Anybody may ask, also before the sign-in. */
  async currentVersion(kind: keyof typeof deviceKinds, installed: string, signal?: AbortSignal) {
    const query = { os: deviceKinds[kind], versionName: installed }
    const reply = await this.client.get('public/app-version/v1.0/get-current-version', { query, signal })
    return AppVersionModel.fromJson(reply.decodedData())
  }
}
