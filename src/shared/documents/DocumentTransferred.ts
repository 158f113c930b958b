/** Event: a document was sent on, or possibly was, because the bank didn't answer. It is delivered a little later. */
export class DocumentTransferred {
  constructor(readonly documentId: number) {}
}
