import type { ReactNode } from 'react'
import { openPageOrDialog } from '../../../ui_kit/dialogs/openPageOrDialog'
import type { TextKey } from '../../../ui_kit/texts/keys'
import { translate } from '../../../ui_kit/texts/LanguageController'
import styles from './showPageOrDialog.module.css'

/** Something to read that a document leads to. */
export const showPageOrDialog = (title: TextKey, content: ReactNode) =>
  openPageOrDialog(translate(title), () => <div className={styles.content}>{content}</div>, {
    width: '60%',
    height: '70%',
  })
