/**
 * Event: people have sent a document to others. Also fired if the bank's answer was lost and nobody knows whether the
 * document was sent. The bank delivers it a little later.
 */
export class DocumentTransferred {
  constructor(readonly documentId: number) {}
}
