import type { ReactNode } from 'react'
import { pickFiles } from '../../platform/files'
import { chooseSource } from './AttachmentSourceSheet'
import { checkPickedFiles, usualExtensions } from './checkPickedFiles'
import { pickImages } from './pickImages'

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
  /** Receives the files after they have passed all checks. */
  onPicked(files: readonly File[]): void
}

/** Lets the person choose files. If one of them can't be attached, none is returned. */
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
  /** In lower case, without the dot. `usualExtensions` by default. */
  extensions?: readonly string[]
  /** True by default. */
  multiple?: boolean
  /** Whether phones also offer files that aren't pictures. True by default. */
  offersFiles?: boolean
}
