/** The person has sent a document on, or may have. The bank hands it out a little later. */
export class DocumentTransferred {
  constructor(readonly documentId: number) {}
}
