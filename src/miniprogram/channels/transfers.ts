import { RequestException } from '../../network/RequestException'
import { type Reply, request } from '../../network/request'
import type { MiniAppHost } from '../host/MiniAppHost'
import { miniAppFiles } from '../host/miniAppFiles'
import type { MakeChannel } from '../protocol/MiniAppChannelRegistry'
import { isMap, parseJson } from '../values/readers'

const transfers: MakeChannel = (host) => ({
  methods: {
    miniapp_upload_file: (upload: Upload) =>
      answer(
        () => request(upload.url, { ...formOf(upload), signal: host.ending }),
        ({ text }) => text,
      ),
    miniapp_download_file: (download: Download) =>
      answer(
        () => fetchFile(host, download),
        () => ({ path: download.savePath }),
      ),
  },
  otherwise: () => ({ data: null, header: {}, statusCode: 0 }),
})

interface Upload {
  readonly url: string
  readonly headers?: Record<string, string>
  /** JSON text of a map. */
  readonly fields?: string
  /** Each entry has the name of a field and the path of its file. */
  readonly files?: readonly Readonly<Record<string, string>>[]
}

interface Download {
  readonly url: string
  readonly savePath: string
  readonly headers?: Record<string, string>
  /** JSON text of a map. */
  readonly queryParameters?: string
}

/**
 * Returns the answer for the script. If the connection failed, all values in it are null. Throws if the call itself is
 * wrong.
 */
async function answer(send: () => Promise<Reply>, dataOf: (reply: Reply) => unknown) {
  try {
    const reply = await send()
    const isDone = reply.status >= 200 && reply.status < 300
    return {
      data: isDone ? dataOf(reply) : reply.text,
      header: Object.fromEntries(reply.headers),
      statusCode: reply.status,
    }
  } catch (error) {
    if (error instanceof RequestException) return { data: null, header: null, statusCode: null }
    throw error
  }
}

async function fetchFile(host: MiniAppHost, { url, savePath, headers, queryParameters }: Download) {
  const address = new URL(url, document.baseURI)
  for (const [name, value] of fieldsIn(queryParameters)) address.searchParams.append(name, String(value))
  const reply = await request(address.href, { method: 'GET', headers, signal: host.ending })
  if (reply.status >= 200 && reply.status < 300) miniAppFiles().put(savePath, new Blob([reply.bytes]))
  return reply
}

/** Writes the form by hand, because `FormData` adds a file name to each part that has a type. */
function formOf({ headers = {}, fields, files = [] }: Upload) {
  const boundary = `parley-${crypto.getRandomValues(new Uint32Array(4)).join('')}`
  const partOf = (name: string, more: string, content: BlobPart) => [
    `--${boundary}\r\nContent-Disposition: form-data; name="${quoted(name)}"${more}\r\n\r\n`,
    content,
    '\r\n',
  ]
  const texts = fieldsIn(fields).map(([name, value]) =>
    typeof value === 'string'
      ? partOf(name, '\r\nContent-Type: application/json; charset=utf-8', value)
      : partOf(name, '', String(value)),
  )
  const contents = files.flatMap(Object.entries).map(([name, path]) => {
    const fileName = quoted(`${path}`.slice(`${path}`.lastIndexOf('/') + 1))
    const more = `; filename="${fileName}"\r\nContent-Type: application/octet-stream`
    return partOf(name, more, miniAppFiles().get(path))
  })
  const others = Object.entries(headers).filter(([name]) => name.toLowerCase() !== 'content-type')
  return {
    headers: { ...Object.fromEntries(others), 'Content-Type': `multipart/form-data; boundary=${boundary}` },
    body: new Blob([...texts, ...contents, `--${boundary}--\r\n`].flat()),
  }
}

function fieldsIn(json: string | undefined) {
  const fields = json === undefined ? {} : parseJson(json)
  return Object.entries(isMap(fields) ? fields : {})
}

/** Escapes a name as browsers do in forms, so that nothing in the name can end it early. */
const quoted = (name: string) => name.replaceAll('\n', '%0A').replaceAll('\r', '%0D').replaceAll('"', '%22')

export const transferChannels = { 'miniapp_upload/mp': transfers }
