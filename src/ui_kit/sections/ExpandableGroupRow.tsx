import type { ReactNode } from 'react'
import { Disclosure } from './Disclosure'
import { useOpenFlag } from './useOpenFlag'

/** A header with an arrow, which opens and closes the rows below. The header may also contain buttons. */
export function ExpandableGroupRow({ header, children, ...settings }: ExpandableGroupRowProps) {
  const { initiallyExpanded = true, contentKey } = settings
  const [isOpen, setOpen] = useOpenFlag(initiallyExpanded, contentKey)
  return (
    <Disclosure header={header} isOpen={isOpen} onToggle={setOpen} arrowSide="start">
      {children}
    </Disclosure>
  )
}

interface ExpandableGroupRowProps {
  header: ReactNode
  initiallyExpanded?: boolean
  /** See `ExpandableSection`. */
  contentKey?: string | number
  children: ReactNode
}
