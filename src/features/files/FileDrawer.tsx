import { DialogTitleBar } from '../../ui_kit/dialogs/DialogTitleBar'
import { Modal } from '../../ui_kit/dialogs/Modal'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import styles from './FileDrawer.module.css'
import { FileGroups } from './FileGroups'
import type { PaneController } from './PaneController'
import type { ViewerGroup } from './viewerContent'

export function FileDrawer({ groups, pane, onClose }: FileDrawerProps) {
  const t = useTexts()
  return (
    <Modal className={styles.drawer}>
      <DialogTitleBar title={t('list_file')} />
      <FileGroups groups={groups} pane={pane} onShown={onClose} />
    </Modal>
  )
}

interface FileDrawerProps {
  groups: readonly ViewerGroup[]
  pane: PaneController
  onClose(): void
}
