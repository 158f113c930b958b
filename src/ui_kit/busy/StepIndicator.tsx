import styles from './StepIndicator.module.css'

/**
 * Shows the step of a form, counted from 0. It has the colour of the text around it, such as white on the blue title
 * bar.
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
