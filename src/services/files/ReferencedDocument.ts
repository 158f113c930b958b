import { child, int, list, omitted, optional, record, text } from '../../models/record'
import { FileModel } from './FileModel'

/** A document that another one refers to, with its files. */
export class ReferencedDocument extends record('ReferencedDocument', {
  documentId: optional(int()),
  code: optional(text()),
  title: optional(text()),
  /** Main file and attachments: `isPrimaryFile` tells them apart. */
  mainAttachments: omitted(optional(list(child(FileModel)))),
  attachTemplates: omitted(optional(list(child(FileModel)))),
}) {}
