/** The pages of an open file. A picture has one page. */
export interface Pages {
  readonly count: number
  /**
   * The first page's width divided by its height. The other pages are assumed to have the same shape until they are
   * drawn.
   */
  readonly ratio: number
  /**
   * Draws a page with this width in pixels, or as large as the device can. Rejects if anything is missing, so that
   * nobody signs an incomplete page.
   */
  draw(index: number, width: number, signal: AbortSignal): Promise<DrawnPage>
  close(): void
}

export interface DrawnPage {
  readonly element: HTMLElement
  /** The text of the page. Pictures have none. */
  readonly text?: Promise<string>
  readonly ratio: number
}

/** Thrown if the code that reads the file couldn't be loaded. The file itself may be intact. */
export class ReaderMissing extends Error {}

/** Thrown if the file opens only with a password of its author. The bank doesn't know this password. */
export class LockedFile extends Error {}
