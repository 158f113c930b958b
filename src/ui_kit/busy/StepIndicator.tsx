import styles from './StepIndicator.module.css'

/**
 * Shows a line for each step of a form, and highlights the current one. `current` counts from 0. The lines have the
 * colour of the text around them.
 */
export function StepIndicator({ count, current }: { count: number; current: number }) {
  const steps = [...Array(count).keys()]
  return (
    <div className={styles.steps} role="img" aria-label={`${current + 1}/${count}`}>
      {steps.map((step) => (
        <i key={step} data-current={step === current || undefined} />
      ))}
    </div>
  )
}
