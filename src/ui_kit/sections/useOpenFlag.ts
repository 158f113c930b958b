import { useState } from 'react'

/**
 * Returns whether a section is open, and a function that sets this. A section that people have closed stays closed
 * until its content changes.
 */
export function useOpenFlag(isOpenAtFirst: boolean, contentKey: string | number | undefined) {
  const [flag, setFlag] = useState({ isOpen: isOpenAtFirst, contentKey })
  if (flag.contentKey !== contentKey) setFlag({ isOpen: flag.isOpen || isOpenAtFirst, contentKey })
  return [flag.isOpen, (isOpen: boolean) => setFlag({ isOpen, contentKey })] as const
}
