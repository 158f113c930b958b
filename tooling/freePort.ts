import { createServer } from 'node:net'

/** Returns the first free port of this machine, from `port` on. */
export const freePort = (port: number): Promise<number> =>
  new Promise((found) => {
    const server = createServer()
    server.once('error', () => found(freePort(port + 1)))
    server.listen(port, '127.0.0.1', () => server.close(() => found(port)))
  })
