import type { Validity } from './PictureStore'

/** Downloads a picture. If the picture on the server still has this `etag`, the result has no content. */
export async function downloadPicture(address: string, etag?: string | null): Promise<DownloadedPicture> {
  const ask = (headers?: HeadersInit) =>
    fetch(address, { headers, credentials: 'omit', cache: 'no-store', signal: AbortSignal.timeout(30_000) })
  // A server with another origin may not allow this header. Then download the whole picture.
  const reply = etag ? await ask({ 'If-None-Match': etag }).catch(() => ask()) : await ask()
  if (!reply.ok && reply.status !== 304) throw new Error(`status ${reply.status} for ${address}`)
  const age = /max-age=(\d+)/.exec(reply.headers.get('Cache-Control') ?? '')?.[1]
  return {
    content: reply.status === 304 ? null : await reply.blob(),
    etag: reply.headers.get('ETag'),
    validUntil: Date.now() + (age === undefined ? week : Number(age)) * 1000,
  }
}

interface DownloadedPicture extends Validity {
  readonly content: Blob | null
}

/** How long a picture is valid if the server doesn't say, in seconds. */
const week = 7 * 24 * 60 * 60
