import { DocumentRepository, type OpenedDocument } from '../../../services/documents/DocumentRepository'
import type { AttachedDocument, DocumentGroupLine } from '../../../services/documents/DocumentTransfers'
import { StateController } from '../../../state/StateController'
import { listByTen, tenOfAll } from './listByTen'

/** Loads where a document came from, and who has received it. */
export class DocumentPlaces extends StateController<object> {
  readonly bases = this.own(
    listByTen(
      tenOfAll<AttachedDocument>((signal) =>
        this.documents.getAttachedDocuments(this.document.documentId, signal),
      ),
    ),
  )
  readonly forwarders = this.own(
    listByTen((page, signal) => this.documents.getForwarders(page, this.document, signal)),
  )
  readonly receivers = this.own(
    listByTen((page, signal) => this.documents.getDocumentReceivers(page, this.document.documentId, signal)),
  )
  readonly groups = this.own(
    listByTen(
      tenOfAll<DocumentGroupLine>(
        async (signal) => (await this.documents.getTransferredGroups(this.document.documentId, signal)).rows,
      ),
    ),
  )
  readonly units = this.own(
    listByTen((page, signal) => this.documents.getTransferredOrgs(page, this.document.documentId, signal)),
  )

  constructor(
    readonly document: OpenedDocument,
    readonly documents = new DocumentRepository(),
  ) {
    super({})
  }
}
