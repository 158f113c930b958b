import { type ReactNode, useEffect } from 'react'
import { lockOrientation } from '../../platform/orientation'
import { useLayout, useQuarterTurns, useScreenSize } from '../look/useLayout'
import styles from './OrientationFrame.module.css'

/**
 * Contains the whole application: upright on phones, sideways on tablets. If the device can't be locked that way, the
 * page is drawn rotated.
 */
export function OrientationFrame({ children }: { children: ReactNode }) {
  const size = useScreenSize()
  const turns = useQuarterTurns()
  const layout = useLayout()
  useEffect(() => lockOrientation(layout === 'tablet' ? 'landscape' : 'portrait-primary'), [layout])

  const { width, height } = size
  const places = { 0: undefined, 1: { ...size, left: height }, 3: { ...size, top: width } }
  return (
    <div className={turns ? styles.turned : undefined} style={places[turns]} data-turns={turns || undefined}>
      {children}
    </div>
  )
}
