/** Scrolls to something that appears in a form, because people may have scrolled away: `<p ref={bringIntoSight}>`. */
export const bringIntoSight = (element: HTMLElement | null) => element?.scrollIntoView({ block: 'nearest' })
