import { type AddressInfo, connect, createServer } from 'node:net'
import { pipeline, Transform } from 'node:stream'
import { setTimeout as wait } from 'node:timers/promises'

/** Starts a proxy for a server on this machine. It passes on `speed` megabytes a second, for all its users together. */
export async function lineTo(origin: string, speed: number) {
  let isFreeAt = 0
  const onTheLine = () =>
    new Transform({
      async transform(piece, _, done) {
        // Timers end a millisecond or two late. The 5 ms make up for this delay, because a real line doesn't have it.
        isFreeAt = Math.max(isFreeAt, performance.now() - 5) + piece.length / (speed * 1000)
        if (isFreeAt > performance.now()) await wait(isFreeAt - performance.now())
        done(null, piece)
      },
    })
  const server = createServer((client) => {
    const answers = connect(Number(new URL(origin).port), '127.0.0.1')
    pipeline(client, answers, onTheLine(), client, () => {})
  })
  await new Promise<void>((listening) => server.listen(0, '127.0.0.1', listening))
  return {
    origin: `http://127.0.0.1:${(server.address() as AddressInfo).port}`,
    close: () => server.close(),
  }
}
