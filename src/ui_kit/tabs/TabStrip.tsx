import { Tabs } from '@base-ui/react/tabs'
import type { ReactNode } from 'react'
import styles from './TabStrip.module.css'

/**
 * The titles of tabs, which share the width:
 *
 *   <Tabs.Root value={folder} onValueChange={setFolder}>
 *     <TabStrip tabs={[{ value: 'received', label: t('received') }, …]} />
 *     <Tabs.Panel value={folder}>…</Tabs.Panel>
 *   </Tabs.Root>
 */
export function TabStrip({ tabs }: { tabs: readonly { value: string | number; label: ReactNode }[] }) {
  return (
    <Tabs.List className={styles.strip}>
      {tabs.map(({ value, label }) => (
        <Tabs.Tab key={value} value={value} className={styles.tab}>
          {label}
        </Tabs.Tab>
      ))}
    </Tabs.List>
  )
}
