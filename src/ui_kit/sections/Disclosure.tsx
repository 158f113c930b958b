import { Collapsible } from '@base-ui/react/collapsible'
import { ChevronDown } from 'lucide-react'
import { type CSSProperties, type ReactNode, useId, useState } from 'react'
import styles from './Disclosure.module.css'

/** A header that opens and closes what stands below it. Whoever draws it holds the flag. */
export function Disclosure({ header, isOpen, isEmpty, onToggle, children, ...looks }: DisclosureProps) {
  const { opensBy = 'row', arrowSide = 'end', milliseconds = 200 } = looks
  const headerId = useId()
  // Built when it first opens; from then on it keeps what was typed in it.
  const [wasOpened, setWasOpened] = useState(isOpen)
  if (isOpen && !wasOpened) setWasOpened(true)
  return (
    <Collapsible.Root
      open={isOpen}
      onOpenChange={onToggle}
      style={{ '--opening': `${milliseconds}ms` } as CSSProperties}
    >
      <div className={styles.row} data-opens-by={opensBy} data-arrow={arrowSide}>
        <div id={headerId} className={styles.header}>
          {header}
        </div>
        {!isEmpty && (
          <Collapsible.Trigger className={styles.arrow} aria-labelledby={headerId}>
            <ChevronDown size={24} aria-hidden />
          </Collapsible.Trigger>
        )}
      </div>
      <Collapsible.Panel className={styles.panel} keepMounted={wasOpened}>
        {children}
      </Collapsible.Panel>
    </Collapsible.Root>
  )
}

export interface DisclosureProps extends DisclosureLooks {
  header: ReactNode
  isOpen: boolean
  /** Nothing is there to open: it has no arrow. */
  isEmpty?: boolean
  onToggle(isOpen: boolean): void
  children: ReactNode
}

export interface DisclosureLooks {
  /** What reacts to a tap. Buttons and links in the header work either way. */
  opensBy?: 'row' | 'arrow'
  arrowSide?: 'start' | 'end'
  /** How long opening takes. */
  milliseconds?: number
}
