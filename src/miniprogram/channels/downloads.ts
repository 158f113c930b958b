import { CryptoHelper } from '../../network/CryptoHelper'
import { DownloadInfoModel } from '../../network/DownloadInfoModel'
import { downloadInParts } from '../../network/downloadInParts'
import { BodyCommonParams } from '../../network/envelopes'
import { request } from '../../network/request'
import type { CipherKey } from '../../network/sessionCipher'
import { Logger } from '../../platform/Logger'
import { wait } from '../../platform/wait'
import type { MiniAppHost } from '../host/MiniAppHost'
import { miniAppFiles } from '../host/miniAppFiles'
import type { MakeChannel } from '../protocol/MiniAppChannelRegistry'
import { isMap, parseJson } from '../values/readers'

/**
 * Fetches an enciphered file in parts, with the keys of the script. The `path` in the answer is null if the file is
 * incomplete.
 */
const encryptedDownload: MakeChannel = (host) => ({
  methods: {
    async mp_down_file_qx(download: Download) {
      const path = await fetchInParts(host, download).catch((error) => {
        Logger.info('MiniApp', error)
        return null
      })
      return { type: 'down_file_qx', message: { path } }
    },
  },
})

interface Download {
  readonly key: string
  readonly mIV: string
  readonly serverPublicKey: string
  /** Where to store the file. */
  readonly path: string
  /** The list of parts. It was converted to JSON twice. */
  readonly data: string
  readonly uri: string
  /** JSON text of a map. */
  readonly headers: string
}

/** Parts load in pairs. The first of a pair waits for this time, in milliseconds, the second for twice as long. */
const pause = 500

async function fetchInParts(host: MiniAppHost, { key: secret, mIV, uri, ...download }: Download) {
  const info = DownloadInfoModel.fromJsonString(String(parseJson(download.data)))
  const headers = parseJson(download.headers)
  const key: CipherKey = [secret, mIV]
  if (info.parts.length === 0) {
    miniAppFiles().put(download.path, new Blob())
    return null
  }
  const fetchPart = async (place: number, call: object) => {
    await wait(pause * (1 + ((place - 1) % 2)))
    const asked = JSON.stringify({ fileEntryId: info.fileEntryId, part: info.parts[place - 1] })
    const body = new BodyCommonParams({
      data: CryptoHelper.aesEncryptToHex(asked, ...key),
      strPublicKey: download.serverPublicKey,
    })
    const { status } = await request(uri, {
      headers: { 'Content-Type': 'application/json', ...(isMap(headers) ? headers : {}) },
      body: body.toJsonText(),
      timeout: 300_000,
      ...call,
    })
    if (status !== 200) throw new Error(`A part did not come (${status})`)
  }
  const content = await downloadInParts(inOrder(info), { key, fetchPart, signal: host.ending })
  return miniAppFiles().put(download.path, content)
}

/** Numbers the parts by their place in the list, because the list is in the order of the file. */
const inOrder = (info: DownloadInfoModel) =>
  info.with({
    parts: info.parts.map((_, index) => index + 1),
    partsMd5Checksum: new Map(
      info.parts.map((part, index) => [`${index + 1}`, info.partsMd5Checksum.get(`${part}`) ?? '']),
    ),
  })

export const downloadChannels = { mp_down_file_qx_channel: encryptedDownload }
