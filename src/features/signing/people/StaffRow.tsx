import { BriefcaseBusiness, Building2, Phone } from 'lucide-react'
import type { StaffContact } from '../../../services/people/StaffContact'
import { PersonPicture } from '../../../shared/people/PersonPicture'
import { useLayout } from '../../../ui_kit/look/useLayout'
import { HighlightedText } from '../../../ui_kit/texts/HighlightedText'
import styles from './StaffRow.module.css'

/** Shows a colleague. Marks the `keyword` in the name, e-mail address and position. */
export function StaffRow({ person, keyword = '' }: { person: StaffContact; keyword?: string }) {
  const isTablet = useLayout() === 'tablet'
  const { fullName, email, position, groupName, mobile } = person
  return (
    <span className={styles.row}>
      <PersonPicture person={person} size={isTablet ? 48 : 32} />
      <span className={styles.facts}>
        <span className={styles.name}>
          <strong>
            <HighlightedText text={fullName} part={keyword} />
          </strong>
          {email && (
            <>
              {' '}
              (<HighlightedText text={email} part={keyword} />)
            </>
          )}
        </span>
        <span>
          <BriefcaseBusiness size={16} aria-hidden />
          <span>
            <HighlightedText text={position} part={keyword} />
          </span>
        </span>
        <span>
          <Building2 size={16} aria-hidden />
          {groupName}
        </span>
        {mobile && (
          <span>
            <Phone size={16} aria-hidden />
            {mobile}
          </span>
        )}
      </span>
    </span>
  )
}
