import styles from './CheckBox.module.css'

/** Something that holds or doesn't, with its name behind it. */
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
  /** It can't be changed now. */
  isDisabled?: boolean
  onChange(isTicked: boolean): void
}
