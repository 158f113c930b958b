/** For what comes up inside a form, which may have been scrolled away from it: `<p ref={bringIntoSight}>`. */
export const bringIntoSight = (element: HTMLElement | null) => element?.scrollIntoView({ block: 'nearest' })
