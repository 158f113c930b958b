import { type ReactNode, useState } from 'react'
import styles from './Portrait.module.css'

/** A person's photo. What stands for it shows where there is none, or one that can't be read. */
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
  /** Its address, or a data URI. */
  picture: string | undefined
  size: number
  children: ReactNode
}
