import { Paperclip } from 'lucide-react'
import type { ReactNode } from 'react'
import type { DetailFileAttach } from '../../services/files/DetailFileAttach'
import type { FileModel } from '../../services/files/FileModel'
import type { Loaded } from '../../state/Loaded'
import { BadgedFileList } from '../../ui_kit/files/BadgedFileList'
import { StepEntries } from '../../ui_kit/rows/StepEntries'
import { ViewDetailButton } from '../../ui_kit/rows/ViewDetailButton'
import { type SectionProps, section } from '../../ui_kit/sections/DetailSections'
import { showFileSections } from '../files/FileSectionsPanel'
import type { SignOutcome } from '../signtext/TextToOpen'

/**
 * The section with the first three files of a document or text, and a button for all of them. The first is marked as
 * the main file.
 */
export const fileSection = ({ filesOf, open, isIncoming, ...parts }: FileSection) =>
  section({
    ...parts,
    title: 'file_attach',
    icon: Paperclip,
    count: (attachments) => filesOf(attachments).length,
    draw(attachments) {
      const files = filesOf(attachments)
      if (files.length === 0) return null
      const viewAll = () => showFileSections({ attachments, count: files.length, isIncoming, open })
      return (
        <ViewDetailButton label="view_more" onView={viewAll}>
          <BadgedFileList files={files.slice(0, 3)} primaryIndex={0} onTap={open} />
        </ViewDetailButton>
      )
    },
  })

interface FileSection {
  loaded: Loaded<DetailFileAttach>
  /** Returns the files, with the main one first. */
  filesOf(attachments: DetailFileAttach): readonly FileModel[]
  open(file: FileModel): Promise<SignOutcome | undefined>
  /** True for a received document, false for a text to sign. */
  isIncoming?: boolean
  staysEmpty?: boolean
}

/** The section with the steps of a document or text. Steps that people work on at the same time form one group. */
export const stepSection = <Value, Step>({ groupsOf, numberOf, draw, ...parts }: StepSection<Value, Step>) =>
  section({
    ...parts,
    count: (value) => groupsOf(value).flat().length,
    draw: (value) => (
      <StepEntries groups={groupsOf(value)} numberOf={numberOf}>
        {draw}
      </StepEntries>
    ),
  })

interface StepSection<Value, Step> extends SectionProps {
  loaded: Loaded<Value>
  groupsOf(value: Value): readonly (readonly Step[])[]
  /** Returns the number of a group, or null for none. By default, numbers begin with 1. */
  numberOf?(index: number): number | null
  draw(step: Step): ReactNode
}

/** Puts each step into a group of its own. */
export const alone = <Step,>(steps: readonly Step[]) => steps.map((step) => [step])
