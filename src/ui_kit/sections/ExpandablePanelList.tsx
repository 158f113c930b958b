import type { ReactNode } from 'react'
import { Disclosure, type DisclosureLooks } from './Disclosure'
import styles from './ExpandablePanelList.module.css'

/** The caller stores which panels are open. Several can be open at a time. */
export function ExpandablePanelList({ panels, onToggle }: ExpandablePanelListProps) {
  return panels.map(({ key, body, ...panel }, index) => (
    <section key={key} className={styles.panel}>
      <Disclosure {...panel} onToggle={(isOpen) => onToggle(index, isOpen)} milliseconds={1000}>
        {body}
      </Disclosure>
    </section>
  ))
}

export interface ExpandablePanel extends Pick<DisclosureLooks, 'opensBy'> {
  key: string | number
  header: ReactNode
  body: ReactNode
  isOpen: boolean
}

interface ExpandablePanelListProps {
  panels: readonly ExpandablePanel[]
  onToggle(index: number, isOpen: boolean): void
}
