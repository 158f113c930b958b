import styles from './Legend.module.css'

export function Legend({ entries }: { entries: readonly LegendEntry[] }) {
  return (
    <ul className={styles.legend}>
      {entries.map(({ label, color, figure }, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: two may have the same name
        <li key={index}>
          <i style={{ background: color }} />
          {figure !== undefined && <strong>{figure}</strong>}
          {label}
        </li>
      ))}
    </ul>
  )
}

interface LegendEntry {
  readonly label: string
  readonly color: string
  readonly figure?: string | number
}
