import { Copy } from 'lucide-react'
import { copyToClipboard } from '../../platform/clipboard'
import { translate } from '../texts/LanguageController'
import { showStatusToast } from '../toasts/toasts'
import { IconButton } from './IconButton'

/** Copies `text`. There is no button if `text` is empty. */
export const CopyButton = ({ text, label }: { text: string; label: string }) =>
  text !== '' && <IconButton icon={Copy} label={label} onClick={() => copy(text)} />

async function copy(text: string) {
  try {
    await copyToClipboard(text)
    showStatusToast('success', translate('copy_success'))
  } catch {
    showStatusToast('error', translate('copy_failed'))
  }
}
