import { useState } from 'react'

/** Whether a section is open. Closed by hand it stays closed, until there is something else in it. */
export function useOpenFlag(isOpenAtFirst: boolean, contentKey: string | number | undefined) {
  const [flag, setFlag] = useState({ isOpen: isOpenAtFirst, contentKey })
  if (flag.contentKey !== contentKey) setFlag({ isOpen: flag.isOpen || isOpenAtFirst, contentKey })
  return [flag.isOpen, (isOpen: boolean) => setFlag({ isOpen, contentKey })] as const
}
