import { Briefcase, CircleMinus, PenLine, Send, Star, Trash2, X } from 'lucide-react'
import { useState } from 'react'
import type { Action } from '../../../src/ui_kit/actions/Action'
import { ActionBar } from '../../../src/ui_kit/actions/ActionBar'
import { ActionMenu } from '../../../src/ui_kit/actions/ActionMenu'
import { PrimaryButton } from '../../../src/ui_kit/buttons/PrimaryButton'
import { showToast } from '../../../src/ui_kit/toasts/toasts'
import type { Group } from '../table'

const always = () => true
const run = () => showToast('Đã nhấn')

const accept: Action<unknown> = {
  key: 'accept',
  label: 'accept',
  icon: Send,
  look: 'filled',
  when: always,
  run,
}
const sign: Action<unknown> = { ...accept, icon: PenLine }
const refuse: Action<unknown> = {
  key: 'refuse',
  label: 'close',
  icon: X,
  look: 'outlined',
  when: always,
  run,
}
const remove: Action<unknown> = { key: 'remove', label: 'remove', icon: CircleMinus, when: always, run }
const further: readonly Action<unknown>[] = [
  remove,
  { key: 'view', label: 'view_detail', icon: Briefcase, when: always, isResting: always, run },
  { key: 'long', label: 'load_failed', icon: Trash2, when: always, run },
]

export const actions: Group = {
  ActionBar: {
    'one further action': <ActionBar actions={[accept, remove]} subject={null} />,
    'one further action, in the menu': <ActionBar actions={[accept, remove]} subject={null} keepsMenu />,
    'several further actions': <ActionBar actions={[accept, ...further]} subject={null} />,
    'two main actions': <ActionBar actions={[refuse, sign, ...further]} subject={null} />,
    'at rest': <ActionBar actions={[{ ...accept, isResting: always }]} subject={null} />,
    'a subject that changes': <ChangingSubject />,
  },
  ActionMenu: {
    filled: <ActionMenu actions={further} subject={null} />,
    'with three dots only': <ActionMenu actions={further} subject={null} isCompact />,
  },
}

function ChangingSubject() {
  const [subject, setSubject] = useState({ isImportant: false })
  const toggle = ({ isImportant }: typeof subject) => setSubject({ isImportant: !isImportant })
  const mark: Action<typeof subject> = {
    key: 'mark',
    label: ({ isImportant }) => (isImportant ? 'important' : 'mark_important'),
    icon: Star,
    when: always,
    run: toggle,
  }
  const removeUnmarked: Action<typeof subject> = { ...remove, when: ({ isImportant }) => !isImportant }
  return (
    <>
      <PrimaryButton look="tinted" onClick={() => toggle(subject)}>
        Đánh dấu ở nơi khác
      </PrimaryButton>
      <ActionBar actions={[mark, removeUnmarked]} subject={subject} keepsMenu />
    </>
  )
}
