import type { RefObject } from 'react'
import styles from './CaptureFrameOverlay.module.css'

/** Darkens the camera's picture around the place for the paper. */
export function CaptureFrameOverlay({ ref, paper }: CaptureFrameOverlayProps) {
  const { aspectRatio, corner } = papers[paper]
  const borderRadius = `${(corner / aspectRatio) * 100}% / ${corner * 100}%`
  return <div ref={ref} className={styles.frame} style={{ aspectRatio, borderRadius }} />
}

interface CaptureFrameOverlayProps {
  /** Lets callers measure the frame. */
  ref?: RefObject<HTMLDivElement | null>
  paper: CapturedPaper
}

export type CapturedPaper = keyof typeof papers

/** `aspectRatio` is width divided by height. `corner` is the radius of the corners divided by the height. */
const papers = {
  identityPaper: { aspectRatio: 1.59, corner: 0.064 },
  signature: { aspectRatio: 1.58, corner: 0.02 },
}
