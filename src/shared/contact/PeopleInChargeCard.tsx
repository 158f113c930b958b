import type { PeopleInCharge, PersonInCharge } from '../../models/PeopleInCharge'
import { callNumber } from '../../platform/links'
import { SignRepository } from '../../services/sign/SignRepository'
import { useController } from '../../state/hooks'
import { Loaded } from '../../state/Loaded'
import { PrimaryButton } from '../../ui_kit/buttons/PrimaryButton'
import { DialogFooter } from '../../ui_kit/dialogs/DialogFooter'
import { DialogTitleBar } from '../../ui_kit/dialogs/DialogTitleBar'
import { PopupDialog } from '../../ui_kit/dialogs/PopupDialog'
import { EmptyDataView } from '../../ui_kit/empty/EmptyDataView'
import { LoadedView } from '../../ui_kit/lists/LoadedView'
import { navigation } from '../../ui_kit/navigator/NavigationService'
import { translate, useTexts } from '../../ui_kit/texts/LanguageController'
import { showStatusToast } from '../../ui_kit/toasts/toasts'
import { ContactButton } from './ContactButton'
import styles from './PeopleInChargeCard.module.css'

export const showPeopleInCharge = (step: StepInCharge) =>
  navigation.show((close) => (
    <PopupDialog>
      <PeopleInChargeCard step={step} onClose={close} />
    </PopupDialog>
  ))

function PeopleInChargeCard({ step, onClose }: { step: StepInCharge; onClose(): void }) {
  const t = useTexts()
  const people = useController(
    () =>
      new Loaded((signal, { ids, type }: StepInCharge) => new SignRepository().getPicList(ids, type, signal)),
    async (people) => {
      await people.load(step)
      if (people.state.status !== 'failed') return
      onClose()
      showStatusToast('error', translate('unknown'))
    },
  )
  return (
    <>
      <DialogTitleBar title={t('info')} />
      <div className={styles.people}>
        <LoadedView loaded={people}>
          {(sections) => <Sections sections={sections} hasTitles={step.type !== 0} />}
        </LoadedView>
      </div>
      <DialogFooter>
        <PrimaryButton onClick={() => onClose()}>{t('button_close')}</PrimaryButton>
      </DialogFooter>
    </>
  )
}

export interface StepInCharge {
  /** 0 for a single person, who is shown without a title. */
  readonly type: number
  readonly ids: readonly number[]
}

function Sections({ sections, hasTitles }: SectionsProps) {
  const t = useTexts()
  if (!sections[0]?.peopleInCharge.length) return <EmptyDataView message={t('empty_data')} />
  return sections.map(({ title, peopleInCharge: people }, index) => (
    // biome-ignore lint/suspicious/noArrayIndexKey: titles may repeat, and the order never changes
    <section key={index}>
      {hasTitles && <h3>{title}</h3>}
      {people.map((person, index) => {
        const number = people.length > 1 ? `${index + 1}. ` : ''
        return <Person key={`${number}${person.userId}`} person={person} number={number} />
      })}
    </section>
  ))
}

interface SectionsProps {
  sections: readonly PeopleInCharge[]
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
      {phone && <ContactButton way="call" person={fullName} onTap={() => callNumber(phone)} />}
    </div>
  )
}
