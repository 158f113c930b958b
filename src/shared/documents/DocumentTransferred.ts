/** Event: the person has sent a document on, or may have. The bank delivers it a little later. */
export class DocumentTransferred {
  constructor(readonly documentId: number) {}
}
