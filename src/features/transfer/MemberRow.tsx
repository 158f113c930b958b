import { Building2 } from 'lucide-react'
import type { ReactNode } from 'react'
import { PersonPicture } from '../../shared/people/PersonPicture'
import type { GroupMember } from './groupMembers'
import styles from './MemberRow.module.css'

export function MemberRow({ member, note, children }: MemberRowProps) {
  const { name, position, sex } = member
  return (
    <div className={styles.member}>
      {sex === null ? <Building2 size={24} aria-hidden /> : <PersonPicture person={{ sex }} size={24} />}
      <div>
        <span>
          {name}
          {note && <em> ({note})</em>}
        </span>
        {position && <small>{position}</small>}
      </div>
      {children}
    </div>
  )
}

interface MemberRowProps {
  member: GroupMember
  /** Shown after the name. */
  note?: string | undefined
  /** Buttons for the member. */
  children?: ReactNode
}
