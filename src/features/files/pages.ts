/** A file as a pane draws it. A picture is one page. */
export interface Pages {
  readonly count: number
  /** Of the first page, width by height: the others are taken for the same until they are drawn. */
  readonly ratio: number
  /** So many pixels wide, as far as the device can. Fails when anything is missing: nobody signs half a page. */
  draw(index: number, width: number, signal: AbortSignal): Promise<DrawnPage>
  close(): void
}

export interface DrawnPage {
  readonly element: HTMLElement
  /** What it says. A picture tells none. */
  readonly text?: Promise<string>
  readonly ratio: number
}

/** The file is sound, as far as anybody knows, but what reads it did not come. */
export class ReaderMissing extends Error {}

/** It opens only with a password that somebody has given it, and that the bank doesn't know. */
export class LockedFile extends Error {}
