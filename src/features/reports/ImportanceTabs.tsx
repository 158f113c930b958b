import { Tabs } from '@base-ui/react/tabs'
import type { ReactNode } from 'react'
import { TabStrip } from '../../ui_kit/tabs/TabStrip'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import styles from './ImportanceTabs.module.css'

/** One tab for all documents of a report, and one for those that are important. */
export function ImportanceTabs({ onlyImportant, totalOf, onChange, children }: ImportanceTabsProps) {
  const t = useTexts()
  const labelOf = (onlyImportant: boolean) => {
    const total = totalOf(onlyImportant)
    return `${t(onlyImportant ? 'important' : 'sum_all_documentary')}${total ? ` (${total})` : ''}`
  }
  return (
    <Tabs.Root
      className={styles.tabs}
      value={Number(onlyImportant)}
      onValueChange={(tab) => onChange(tab === 1)}
    >
      <TabStrip tabs={[false, true].map((each) => ({ value: Number(each), label: labelOf(each) }))} />
      <Tabs.Panel className={styles.panel} value={Number(onlyImportant)} tabIndex={-1}>
        {children}
      </Tabs.Panel>
    </Tabs.Root>
  )
}

interface ImportanceTabsProps {
  onlyImportant: boolean
  /** The total isn't shown if it is 0 or unknown. */
  totalOf(onlyImportant: boolean): number | undefined
  onChange(onlyImportant: boolean): void
  children: ReactNode
}
