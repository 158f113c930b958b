import type { ReactNode } from 'react'
import { Disclosure } from './Disclosure'
import { useOpenFlag } from './useOpenFlag'

/** A group and, below it, its members. The header may have buttons of its own. */
export function ExpandableGroupRow({ header, initiallyExpanded = true, children }: ExpandableGroupRowProps) {
  const [isOpen, setOpen] = useOpenFlag(initiallyExpanded, children)
  return (
    <Disclosure header={header} isOpen={isOpen} onToggle={setOpen} opensBy="arrow" arrowSide="start">
      {children}
    </Disclosure>
  )
}

interface ExpandableGroupRowProps {
  header: ReactNode
  initiallyExpanded?: boolean
  children: ReactNode
}
