import { type ReactNode, useState } from 'react'
import styles from './Portrait.module.css'

/** Shows a person's photo, or `children` if there is none or it can't be read. */
export function Portrait({ picture, size, children }: PortraitProps) {
  const [unreadable, setUnreadable] = useState<string>()
  return (
    <span className={styles.portrait}>
      {picture && picture !== unreadable ? (
        <img src={picture} width={size} height={size} alt="" onError={() => setUnreadable(picture)} />
      ) : (
        children
      )}
    </span>
  )
}

interface PortraitProps {
  /** The address of the photo, or a data URI. */
  picture: string | undefined
  size: number
  children: ReactNode
}
