import { RequestException } from '../../../network/RequestException'
import type { TextKey } from '../../../ui_kit/texts/keys'
import { translate } from '../../../ui_kit/texts/LanguageController'
import { showStatusToast } from '../../../ui_kit/toasts/toasts'

/** Tells why no usable answer came, with the numbers that the help desk asks for. */
export function reportSignException(error: unknown) {
  const code = error instanceof RequestException ? error.code : null
  const message = translate(messages[code ?? 2] ?? 'sign_error_unknown_exception')
  showStatusToast('error', code === null ? message : `${message}(1)(${code})`)
}

const messages: Readonly<Record<number, TextKey>> = {
  0: 'connect-server',
  1: 'check_internet',
  3: 'server_error_sign',
}
