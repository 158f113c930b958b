import { Briefcase, CircleMinus, PenLine, Send, Trash2, X } from 'lucide-react'
import type { Action } from '../../../src/ui_kit/actions/Action'
import { ActionBar } from '../../../src/ui_kit/actions/ActionBar'
import { ActionMenu } from '../../../src/ui_kit/actions/ActionMenu'
import { showToast } from '../../../src/ui_kit/toasts/toasts'
import type { Group } from '../table'

const always = () => true
const run = () => showToast('Đã nhấn')

const accept: Action<null> = { key: 'accept', label: 'accept', icon: Send, look: 'filled', when: always, run }
const sign: Action<null> = { ...accept, icon: PenLine }
const refuse: Action<null> = { key: 'refuse', label: 'close', icon: X, look: 'outlined', when: always, run }
const remove: Action<null> = { key: 'remove', label: 'remove', icon: CircleMinus, when: always, run }
const further: readonly Action<null>[] = [
  remove,
  { key: 'view', label: 'view_detail', icon: Briefcase, when: always, run },
  { key: 'long', label: 'load_failed', icon: Trash2, when: always, run },
]

export const actions: Group = {
  ActionBar: {
    'one further action': <ActionBar actions={[accept, remove]} subject={null} />,
    'several further actions': <ActionBar actions={[accept, ...further]} subject={null} />,
    'two main actions': <ActionBar actions={[refuse, sign, ...further]} subject={null} />,
  },
  ActionMenu: {
    filled: <ActionMenu actions={further} subject={null} />,
    'with three dots only': <ActionMenu actions={further} subject={null} isCompact />,
  },
}
