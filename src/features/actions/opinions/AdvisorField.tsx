import { useState } from 'react'
import type { StaffContact } from '../../../services/people/StaffContact'
import { StaffSearchField } from '../../../shared/people/StaffSearchField'
import { SessionStore } from '../../../state/Session'
import { RemovableChip } from '../../../ui_kit/rows/RemovableChip'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import styles from './AdvisorField.module.css'
import { advisorId, savedAdvisors } from './savedAdvisors'

/**
 * Lets people choose the colleagues whom they ask for an opinion. Those whom they asked recently can be added with one
 * tap.
 */
export function AdvisorField({ advisors, hasError, onChange }: AdvisorFieldProps) {
  const t = useTexts()
  const [recent] = useState(() => savedAdvisors(SessionStore.current.user.username))
  const has = (person: StaffContact) => advisors.some((each) => advisorId(each) === advisorId(person))
  const add = (person: StaffContact) => has(person) || onChange([...advisors, person])
  const remove = (person: StaffContact) =>
    onChange(advisors.filter((each) => advisorId(each) !== advisorId(person)))

  return (
    <div className={styles.field}>
      {recent.length > 0 && (
        <div className={`${styles.chips} ${styles.recent}`}>
          Gần đây:
          {recent.map((person) => (
            <button
              key={advisorId(person)}
              type="button"
              aria-pressed={has(person)}
              onClick={() => (has(person) ? remove(person) : add(person))}
            >
              {nameOf(person)}
            </button>
          ))}
        </div>
      )}
      <StaffSearchField hint={t('input')} chosen={advisors} hasError={hasError} onSelect={add} />
      {advisors.length > 0 && (
        <div className={styles.chips}>
          {advisors.map((person) => (
            <RemovableChip key={advisorId(person)} label={nameOf(person)} onRemove={() => remove(person)} />
          ))}
        </div>
      )}
    </div>
  )
}

interface AdvisorFieldProps {
  advisors: readonly StaffContact[]
  hasError: boolean
  onChange(advisors: readonly StaffContact[]): void
}

const nameOf = ({ fullName, loginName }: StaffContact) => [fullName, loginName].filter(Boolean).join(' - ')
