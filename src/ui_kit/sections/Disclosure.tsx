import { Collapsible } from '@base-ui/react/collapsible'
import { ChevronDown } from 'lucide-react'
import { type CSSProperties, type ReactNode, useId, useState } from 'react'
import styles from './Disclosure.module.css'

/** A header that opens and closes the content below it. The caller keeps `isOpen`. */
export function Disclosure({ header, isOpen, isEmpty, onToggle, children, ...looks }: DisclosureProps) {
  const { opensBy = 'row', arrowSide = 'end', milliseconds = 200 } = looks
  const headerId = useId()
  // The content is drawn when it first opens. From then on it stays, with everything that people type in it.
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
  /** Whether there is nothing to open. Then the header has no arrow. */
  isEmpty?: boolean
  onToggle(isOpen: boolean): void
  children: ReactNode
}

export interface DisclosureLooks {
  /** The part that reacts to a tap. Buttons and links in the header always work. */
  opensBy?: 'row' | 'arrow'
  arrowSide?: 'start' | 'end'
  /** How long opening takes. */
  milliseconds?: number
}
