import { useState } from 'react'
import { useControllerState } from '../../../state/hooks'
import { SessionStore } from '../../../state/Session'
import { ActionBar } from '../../../ui_kit/actions/ActionBar'
import type { ScreenProps } from '../../../ui_kit/navigator/routes'
import { documentActions } from './documentActions'

/** The buttons below an open document, for what this person may do with it now. */
export function DocumentActionBar({ args: opened, close }: ScreenProps<'document/actions'>) {
  const { value: detail } = useControllerState(opened.info)
  const [isMoved, setMoved] = useState(false)
  if (!detail) return null
  const document = {
    ...opened,
    detail,
    user: SessionStore.current.user,
    isMoved,
    moved: () => setMoved(true),
    deleted: () => close(true),
  }
  return <ActionBar actions={documentActions} subject={document} />
}
