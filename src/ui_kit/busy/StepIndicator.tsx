import styles from './StepIndicator.module.css'

/** Which step of a form this is, from 0. Takes the colour of the text around it: white on the brand's blue. */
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
