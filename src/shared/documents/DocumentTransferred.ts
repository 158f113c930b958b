/**
 * Event: people have sent a document to others. If no answer came, this isn't certain. The bank delivers the document a
 * little later.
 */
export class DocumentTransferred {
  constructor(readonly documentId: number) {}
}
