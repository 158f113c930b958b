import { Camera, FolderOpen, Image, type LucideIcon } from 'lucide-react'
import { Modal } from '../../ui_kit/dialogs/Modal'
import { useLayout } from '../../ui_kit/look/useLayout'
import { navigation } from '../../ui_kit/navigator/NavigationService'
import { BottomSheetPanel } from '../../ui_kit/sheets/BottomSheetPanel'
import { OptionRow } from '../../ui_kit/sheets/OptionRow'
import type { TextKey } from '../../ui_kit/texts/keys'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import styles from './AttachmentSourceSheet.module.css'

export const chooseSource = ({ offersFiles = true } = {}) =>
  navigation.show<AttachmentSource>((close) => (
    <AttachmentSourceSheet offersFiles={offersFiles} onChoose={close} />
  ))

export type AttachmentSource = 'takePhoto' | 'gallery' | 'file'

export function AttachmentSourceSheet({ offersFiles, onChoose }: AttachmentSourceSheetProps) {
  const t = useTexts()
  if (useLayout() === 'tablet') {
    return (
      <Modal className={styles.cards} label={t('upload_file')}>
        {sources.map(({ source, label, icon: Icon }) => (
          <button key={source} type="button" onClick={() => onChoose(source)}>
            {t(label)}
            <Icon size={21} aria-hidden />
          </button>
        ))}
      </Modal>
    )
  }
  const offered = sources.filter(({ source }) => offersFiles || source !== 'file')
  return (
    <BottomSheetPanel height="fit-content" label={t('upload_file')}>
      {offered.map(({ source, label, icon }) => (
        <OptionRow key={source} icon={icon} label={t(label)} onSelect={() => onChoose(source)} />
      ))}
    </BottomSheetPanel>
  )
}

interface AttachmentSourceSheetProps {
  /** Whether phones also offer files that aren't pictures. Tablets always do. */
  offersFiles: boolean
  onChoose(source: AttachmentSource): void
}

const sources: readonly { source: AttachmentSource; label: TextKey; icon: LucideIcon }[] = [
  { source: 'takePhoto', label: 'take_photo', icon: Camera },
  { source: 'gallery', label: 'images', icon: Image },
  { source: 'file', label: 'choose_file', icon: FolderOpen },
]
