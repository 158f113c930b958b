import { bankNow, formatDate } from '../../../models/dates'
import { StaffContact } from '../../../services/people/StaffContact'
import { findStaff, StaffSearchField } from '../../../shared/people/StaffSearchField'
import { useControllerState } from '../../../state/hooks'
import { CalendarDateField } from '../../../ui_kit/dates/CalendarDateField'
import { pickDate } from '../../../ui_kit/dates/pickDate'
import type { FindSuggestions } from '../../../ui_kit/dropdowns/SuggestionController'
import { LabeledField } from '../../../ui_kit/fields/LabeledField'
import { LoadedView } from '../../../ui_kit/lists/LoadedView'
import { PageTitleBar } from '../../../ui_kit/navigator/PageTitleBar'
import { RemovableChip } from '../../../ui_kit/rows/RemovableChip'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import type { StepProps } from './ReportComposePage'
import { StepFooter } from './StepFooter'
import styles from './steps.module.css'

/** The first step: who receives the report, and for which day it is. */
export function RecipientsStep({ compose, onContinue }: StepProps) {
  const t = useTexts()
  const { leaders, receivers, reportDate } = useControllerState(compose)
  const changeDate = async () => {
    const day = await pickDate({ startDate: reportDate, latestDate: bankNow() })
    if (day) compose.reportDateChanged(day)
  }
  return (
    <main className={styles.step}>
      <PageTitleBar title={t('update_recipient_information')} />
      <LoadedView loaded={compose.candidates}>
        {() => (
          <>
            <div className={styles.form}>
              <LabeledField label={t('leader')} isRequired>
                <PeopleField
                  hint={t('choose_leader_report')}
                  people={leaders.map(StaffContact.fromUserInfo)}
                  find={compose.leadersNamed}
                  onAdd={(person) => compose.leaderAdded(person)}
                  onRemove={({ staffId }) => compose.leaderRemoved(staffId)}
                />
              </LabeledField>
              <LabeledField label={t('receiver_person')}>
                <PeopleField
                  hint={t('choose_receiver_person_report')}
                  people={receivers}
                  find={findStaff}
                  onAdd={(person) => void compose.receiverAdded(person)}
                  onRemove={({ staffId }) => compose.receiverRemoved(staffId)}
                />
              </LabeledField>
              <LabeledField label={t('report_date')} isRequired>
                <CalendarDateField
                  label={t('report_date')}
                  value={formatDate('dd/MM/yyyy', reportDate)}
                  onTap={changeDate}
                />
              </LabeledField>
            </div>
            <StepFooter
              backLabel="cancels"
              label="continues"
              missing={leaders.length === 0 && 'please_select_report_document_leader'}
              onContinue={onContinue}
            />
          </>
        )}
      </LoadedView>
    </main>
  )
}

function PeopleField({ hint, people, find, onAdd, onRemove }: PeopleFieldProps) {
  return (
    <>
      <StaffSearchField look="dropdown" value="" hint={hint} chosen={people} find={find} onSelect={onAdd} />
      {people.length > 0 && (
        <div className={styles.chips}>
          {people.map((person) => (
            <RemovableChip
              key={person.staffId}
              label={`${person.position} ${person.fullName}`.trim()}
              onRemove={() => onRemove(person)}
            />
          ))}
        </div>
      )}
    </>
  )
}

interface PeopleFieldProps {
  hint: string
  people: readonly StaffContact[]
  find: FindSuggestions<StaffContact>
  onAdd(person: StaffContact): void
  onRemove(person: StaffContact): void
}
