import styles from './CheckBox.module.css'

export const CheckBox = ({ label, isTicked, isDisabled = false, onChange }: CheckBoxProps) => (
  <label className={styles.box}>
    <input
      type="checkbox"
      checked={isTicked}
      disabled={isDisabled}
      onChange={({ target }) => onChange(target.checked)}
    />
    {label}
  </label>
)

interface CheckBoxProps {
  label: string
  isTicked: boolean
  isDisabled?: boolean
  onChange(isTicked: boolean): void
}
