import type { ReactNode } from 'react'
import { pickFiles } from '../../platform/files'
import { chooseSource } from './AttachmentSourceSheet'
import { checkPickedFiles, usualExtensions } from './checkPickedFiles'
import { pickImages } from './pickImages'

/** Turns what it shows into a button that attaches photos and files. */
export function AttachmentPickerButton({ className, children, onPicked, ...choice }: AttachmentPickerProps) {
  const pick = async () => {
    const files = await pickAttachments(choice)
    if (files.length > 0) onPicked(files)
  }
  return (
    <button type="button" className={className} onClick={pick}>
      {children}
    </button>
  )
}

interface AttachmentPickerProps extends AttachmentChoice {
  className?: string
  children: ReactNode
  /** Gets files that have passed all checks. */
  onPicked(files: readonly File[]): void
}

/** What the person chooses, or nothing: one file that can't be attached is a reason to take none of them. */
export async function pickAttachments(choice: AttachmentChoice = {}): Promise<readonly File[]> {
  const { extensions = usualExtensions, multiple = true, offersFiles } = choice
  const source = await chooseSource({ offersFiles })
  if (!source) return []
  const files =
    source === 'file'
      ? await pickFiles({ accept: extensions.map((each) => `.${each}`).join(), multiple })
      : await pickImages(source, { multiple })
  return checkPickedFiles(files, extensions) ? files : []
}

export interface AttachmentChoice {
  /** In lower case, without the dot; the usual ones unless told. */
  extensions?: readonly string[]
  /** Unless told. */
  multiple?: boolean
  /** Whether a phone offers other files than pictures, too; it does unless told. */
  offersFiles?: boolean
}
