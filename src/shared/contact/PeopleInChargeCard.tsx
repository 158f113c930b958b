import type { PeopleInCharge, PersonInCharge } from '../../models/PeopleInCharge'
import { callNumber } from '../../platform/links'
import { useController, useControllerState, useNotices } from '../../state/hooks'
import { DotsLoadingIndicator } from '../../ui_kit/busy/DotsLoadingIndicator'
import { PrimaryButton } from '../../ui_kit/buttons/PrimaryButton'
import { DialogFooter } from '../../ui_kit/dialogs/DialogFooter'
import { DialogTitleBar } from '../../ui_kit/dialogs/DialogTitleBar'
import { PopupDialog } from '../../ui_kit/dialogs/PopupDialog'
import { EmptyDataView } from '../../ui_kit/empty/EmptyDataView'
import { navigation } from '../../ui_kit/navigator/NavigationService'
import { translate, useTexts } from '../../ui_kit/texts/LanguageController'
import { showStatusToast } from '../../ui_kit/toasts/toasts'
import { ContactButton } from './ContactButton'
import styles from './PeopleInChargeCard.module.css'
import { PeopleInChargeController, type StepInCharge } from './PeopleInChargeController'

/** Tells who is in charge of a step, or of a document, and how to reach them. */
export const showPeopleInCharge = (step: StepInCharge) =>
  navigation.show((close) => (
    <PopupDialog>
      <PeopleInChargeCard step={step} onClose={close} />
    </PopupDialog>
  ))

function PeopleInChargeCard({ step, onClose }: { step: StepInCharge; onClose(): void }) {
  const t = useTexts()
  const controller = useController(
    () => new PeopleInChargeController(),
    (people) => people.peopleRequested(step),
  )
  const { sections } = useControllerState(controller)
  useNotices(controller, () => {
    onClose()
    showStatusToast('error', translate('unknown'))
  })
  return (
    <>
      <DialogTitleBar title={t('info')} onClose={() => onClose()} />
      <div className={styles.people}>
        <Sections sections={sections} hasTitles={step.type !== 0} />
      </div>
      <DialogFooter>
        <PrimaryButton onClick={() => onClose()}>{t('button_close')}</PrimaryButton>
      </DialogFooter>
    </>
  )
}

function Sections({ sections, hasTitles }: SectionsProps) {
  const t = useTexts()
  if (!sections) return <DotsLoadingIndicator />
  if (!sections[0]?.peopleInCharge.length) return <EmptyDataView message={t('empty_data')} />
  return sections.map(({ title, peopleInCharge: people }) => (
    <section key={title}>
      {hasTitles && <h3>{title}</h3>}
      {people.map((person, index) => (
        <Person key={person.userId} person={person} number={people.length > 1 ? `${index + 1}. ` : ''} />
      ))}
    </section>
  ))
}

interface SectionsProps {
  /** Null while they are on their way. */
  sections: readonly PeopleInCharge[] | null
  hasTitles: boolean
}

function Person({ person, number }: { person: PersonInCharge; number: string }) {
  const t = useTexts()
  const { fullName, position, email, phone } = person
  const lines = [
    { label: t('unit'), value: position },
    { label: t('email'), value: email },
    { label: t('phone'), value: phone && <u>{phone}</u> },
  ]
  return (
    <div className={styles.person}>
      <div>
        <strong>{`${number}${fullName}`}</strong>
        {lines.map(
          ({ label, value }) =>
            value && (
              <p key={label}>
                <b>{label}:</b> {value}
              </p>
            ),
        )}
      </div>
      {phone && <ContactButton way="call" onTap={() => callNumber(phone)} />}
    </div>
  )
}
