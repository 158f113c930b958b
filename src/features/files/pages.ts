/** A file as a pane draws it. A picture is one page. */
export interface Pages {
  readonly count: number
  /** Of the first page, width by height: the others are taken for the same until they are drawn. */
  readonly ratio: number
  /** So many pixels wide, as far as the device can. */
  draw(index: number, width: number, signal: AbortSignal): Promise<DrawnPage>
  close(): void
}

export interface DrawnPage {
  readonly element: HTMLElement
  readonly ratio: number
}
