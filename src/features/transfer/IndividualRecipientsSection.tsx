import { PersonPicture } from '../../shared/people/PersonPicture'
import { recentPicks } from '../../shared/people/recentPicks'
import { findStaff, StaffSearchField } from '../../shared/people/StaffSearchField'
import { useControllerState } from '../../state/hooks'
import { RemovableChip } from '../../ui_kit/rows/RemovableChip'
import { ExpandableSection } from '../../ui_kit/sections/ExpandableSection'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import type { TransferController } from './TransferController'
import styles from './TransferRecipientsPanel.module.css'

/** The people who were chosen one by one. */
export function IndividualRecipientsSection({ transfer }: { transfer: TransferController }) {
  const t = useTexts()
  const { people } = useControllerState(transfer)
  return (
    <ExpandableSection title={t('label_transfer_individual')} count={people.length || undefined}>
      <div className={styles.section}>
        <StaffSearchField
          hint={t('search_user_transfer')}
          value=""
          chosen={people}
          chosenNote={t('user_exists_in_transfer_document')}
          find={(text, signal) => (text ? findStaff(text, signal) : recentPicks('transfer').people)}
          onSelect={(person) => transfer.personPicked(person)}
        />
        {people.length > 0 && (
          <ul className={styles.chips}>
            {people.map((person) => (
              <li key={person.staffId}>
                <RemovableChip
                  avatar={<PersonPicture person={person} size={24} />}
                  label={`${person.fullName} (${person.loginName})`}
                  onRemove={() => transfer.personRemoved(person)}
                />
              </li>
            ))}
          </ul>
        )}
      </div>
    </ExpandableSection>
  )
}
