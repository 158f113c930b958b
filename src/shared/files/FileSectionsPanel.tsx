import { FileStack, FileText, LayoutTemplate, type LucideIcon, Paperclip } from 'lucide-react'
import { useState } from 'react'
import type { DetailFileAttach } from '../../services/files/DetailFileAttach'
import type { FileModel } from '../../services/files/FileModel'
import { useLayout } from '../../ui_kit/look/useLayout'
import { navigation } from '../../ui_kit/navigator/NavigationService'
import { MenuCountItem } from '../../ui_kit/rows/MenuCountItem'
import { ExpandablePanelList } from '../../ui_kit/sections/ExpandablePanelList'
import { SheetOrDialog } from '../../ui_kit/sheets/SheetOrDialog'
import type { TextKey } from '../../ui_kit/texts/keys'
import { translate } from '../../ui_kit/texts/LanguageController'
import type { SignOutcome } from '../signtext/TextToOpen'
import styles from './FileSectionsPanel.module.css'
import { buildAttachmentSections } from './fileGroups'
import { GroupFiles } from './GroupFiles'

/**
 * Shows all files of a document or text in a sheet or dialog. It stays open behind the file viewer, and closes when
 * people sign the text there.
 *
 *   showFileSections({ attachments, count: 6, isIncoming: true, open: (file) => this.fileTapped(file) })
 */
export const showFileSections = ({ count, open, ...panel }: SectionsSheet) =>
  navigation.show((close) => (
    <SheetOrDialog
      title={`${translate('file_attach_document_name')} (${count})`}
      height="70%"
      tabletWidth="60%"
    >
      <FileSectionsPanel
        {...panel}
        onTap={async (file) => {
          if (await open(file)) close()
        }}
      />
    </SheetOrDialog>
  ))

interface SectionsSheet extends Omit<FileSectionsProps, 'onTap'> {
  count: number
  /** Opens the tapped file. Callers usually pass `openAttachedFile` with their own options. */
  open(file: FileModel): Promise<SignOutcome | undefined>
}

export function FileSectionsPanel({ attachments, isIncoming, onTap }: FileSectionsProps) {
  const layout = useLayout()
  const [closed, setClosed] = useState<readonly TextKey[]>([])
  const sections = buildAttachmentSections(attachments, { layout, isIncoming })
  const panels = sections.map((section) => ({
    key: section.title,
    isOpen: !closed.includes(section.title),
    header: (
      <MenuCountItem icon={icons[section.title] ?? Paperclip} title={section.title} count={section.count} />
    ),
    body: (
      <div className={styles.body}>
        <GroupFiles group={section} onTap={onTap} />
      </div>
    ),
  }))
  const toggle = (index: number, isOpen: boolean) => {
    const { title } = sections[index] ?? {}
    setClosed((closed) => (isOpen || !title ? closed.filter((each) => each !== title) : [...closed, title]))
  }
  return <ExpandablePanelList panels={panels} onToggle={toggle} />
}

interface FileSectionsProps {
  attachments: DetailFileAttach
  /** True for a received document, false for a text to sign. */
  isIncoming?: boolean
  onTap(file: FileModel): void
}

const icons: { readonly [Title in TextKey]?: LucideIcon } = {
  file_attach_menu: FileText,
  file_template: LayoutTemplate,
  document_attach: FileStack,
}
