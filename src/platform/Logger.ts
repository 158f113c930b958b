import { buildMode } from './configuration'
import { isCancelled } from './isCancelled'

/** The debug log, for developers and testers only. Never log a password, a token or a code. */
export const Logger = {
  debug: (tag: string, ...message: unknown[]) => write('debug', tag, message),
  info: (tag: string, ...message: unknown[]) => write('info', tag, message),
  /** Leaves out cancelled calls, because they aren't errors. */
  error: (tag: string, ...message: unknown[]) => {
    if (!message.some(isCancelled)) write('error', tag, message)
  },
}

function write(level: 'debug' | 'info' | 'error', tag: string, message: unknown[]) {
  // biome-ignore lint/suspicious/noConsole: the one place that may
  if (buildMode() !== 'prod') console[level](`[${tag}]`, ...message)
}
