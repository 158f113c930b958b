/** Somebody has sent a document on; the bank hands it out a little later. */
export class DocumentTransferred {
  constructor(readonly documentId: number) {}
}
