import type { MiniAppHost } from '../host/MiniAppHost'
import { miniAppFiles, miniAppFolder } from '../host/miniAppFiles'
import { type JsonMap, text } from '../values/readers'

/** The folders in which scripts can store files. Each key is the action with which a script asks for the path. */
export const folders = {
  getTemporaryPath: `${miniAppFolder}/temporary`,
  getApplicationSupportPath: `${miniAppFolder}/support`,
  getApplicationDocumentsPath: `${miniAppFolder}/documents`,
  getDownloadsPath: `${miniAppFolder}/downloads`,
}

const answers: Readonly<Record<string, unknown>> = {
  ...folders,
  getExternalStoragePath: null,
  getExternalCachePaths: [],
  getExternalStoragePaths: [],
}

/** Handles the message "path_provider": the script asks for the path of a folder. */
export function answerPath(host: MiniAppHost, message: JsonMap) {
  const action = text(message, 'action') ?? ''
  if (!Object.hasOwn(answers, action)) return
  const result = answers[action]
  if (typeof result === 'string') miniAppFiles().makeFolder(result)
  host.postMessage({ type: 'path_provider', message: { action, result, time_stamp: message.time_stamp } })
}
