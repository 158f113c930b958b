import { refusalOf } from '../../../network/refusalOf'
import type { DocumentDetail } from '../../../services/documents/DocumentDetail'
import { DocumentRepository, type OpenedDocument } from '../../../services/documents/DocumentRepository'
import type { DocumentDetailInfoModel } from '../../../services/documents/ProcessingStep'
import { DetailFileAttach } from '../../../services/files/DetailFileAttach'
import type { FileModel } from '../../../services/files/FileModel'
import { FileRepository } from '../../../services/files/FileRepository'
import { unreadable } from '../../../services/sign/SignRepository'
import { documentList } from '../../../shared/documents/DocumentListController'
import type { DocumentToOpen } from '../../../shared/documents/DocumentToOpen'
import { DocumentTransferred } from '../../../shared/documents/DocumentTransferred'
import { openAttachedFile } from '../../../shared/files/openAttachedFile'
import { loadedSteps } from '../../../shared/people/loadedSteps'
import { eventBus } from '../../../state/EventBus'
import { Loaded } from '../../../state/Loaded'
import { StateController } from '../../../state/StateController'
import { keyOf } from './rules'

/** Each document has its own loader, so that their data can't get mixed up. */
export class DocumentDetailLoader extends StateController<object> {
  readonly info = this.own(
    new Loaded<DocumentDetail>(async (signal) => {
      const detail = await this.documents.getDetailInfo(this.document, signal).catch((error) => {
        // The document may have been deleted elsewhere. Then the list must not show it any more.
        if (unreadable.includes(refusalOf(error)?.code ?? '')) documentList().outOfDate()
        throw error
      })
      if (detail.isTransferring) void this.#followTransfer()
      return detail
    }),
  )
  readonly files = this.own(
    new Loaded<DetailFileAttach>((signal) => this.documents.getDetailFiles(this.document, signal)),
  )
  readonly history = this.own(
    loadedSteps<DocumentDetailInfoModel>(
      (signal) => this.documents.getDetailComments(this.document, signal),
      (people) => this.pictures.findProfileImages(people),
    ),
  )
  readonly #transfer = this.own(
    new Loaded<boolean>((signal) => this.documents.getTransferringGroups(this.document.documentId, signal)),
  )

  /** The ids by which the services know the document. */
  readonly document: OpenedDocument

  constructor(
    private readonly opened: DocumentToOpen,
    private readonly documents = new DocumentRepository(),
    private readonly pictures = new FileRepository(),
  ) {
    super({})
    this.document = keyOf(opened)
    this.own(
      eventBus.on(DocumentTransferred, ({ documentId }) => {
        if (documentId === this.document.documentId) this.#transferStarted()
      }),
    )
  }

  loadRequested() {
    void this.info.load()
    this.#loadParts()
  }

  /**
   * Reloads while the old content stays visible. If the person may no longer read the document, its files and history
   * aren't loaded.
   */
  async reloadRequested() {
    await this.info.load()
    if (!refusalOf(this.info.state.error)) this.#loadParts()
  }

  #loadParts() {
    void this.files.load()
    void this.history.load()
  }

  /** Called when the document was transferred. The bank completes this in the background. */
  #transferStarted() {
    this.info.change((detail) => detail.with({ isTransferring: true }))
    void this.#followTransfer()
  }

  async #followTransfer() {
    const isOver = await this.#transfer.watch(3000, (isRunning) => !isRunning)
    if (isOver) this.info.change((detail) => detail.with({ isTransferring: false }))
  }

  openFile(file: FileModel) {
    const { documentInStaffId } = this.opened.document
    return openAttachedFile(file, {
      ending: this.ending,
      attachments: this.files.state.value ?? new DetailFileAttach(),
      onRead: () => documentList().documentRead(documentInStaffId),
    })
  }
}
