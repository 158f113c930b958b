import { useState } from 'react'
import type { SysOrganization } from '../../../src/models/UserInfo'
import type { StaffContact } from '../../../src/services/people/StaffContact'
import { FormController } from '../../../src/shared/forms/FormController'
import { FormFields } from '../../../src/shared/forms/FormFields'
import type { FormRow } from '../../../src/shared/forms/FormRow'
import type { Faults } from '../../../src/shared/forms/faults'
import { useController, useControllerState } from '../../../src/state/hooks'
import { AppTextField } from '../../../src/ui_kit/fields/AppTextField'
import { FormBody } from '../../../src/ui_kit/forms/FormBody'
import { FormDialog } from '../../../src/ui_kit/forms/FormDialog'
import { navigation } from '../../../src/ui_kit/navigator/NavigationService'
import { longText } from '../samples'
import type { Group } from '../table'

const nothing = {
  summary: '',
  number: '',
  kind: null as number | null,
  slot: null as string | null,
  day: null as Date | null,
  from: null as Date | null,
  to: null as Date | null,
  isSealed: true,
  services: [2] as readonly number[],
  person: null as StaffContact | null,
  people: [] as readonly StaffContact[],
  unit: null as SysOrganization | null,
  units: [] as readonly SysOrganization[],
}
type Everything = typeof nothing

const options = ['Máy chiếu', 'Nước uống', 'Họp trực tuyến', 'Phiên dịch', longText].map((label, index) => ({
  id: index + 1,
  label,
}))

const rows: readonly FormRow<Everything>[] = [
  { label: 'summary', kind: 'text', key: 'summary', lines: 3, maxLength: 500, required: true },
  { label: 'registerNumber', kind: 'number', key: 'number', required: true, width: 'short' },
  { label: 'form', kind: 'search', key: 'kind', options, required: true, width: 'short' },
  { label: 'time', kind: 'list', key: 'slot', options: [{ id: '08:00', label: '08:00' }], width: 'short' },
  { label: 'deadline', kind: 'day', key: 'day', required: true, width: 'short' },
  { label: 'meeting_date', kind: 'days', from: 'from', to: 'to' },
  { label: 'auto_promulgate', kind: 'box', key: 'isSealed' },
  { label: 'carry', kind: 'ticks', key: 'services', options },
  { label: 'boss', kind: 'person', key: 'person', required: true, width: 'long' },
  { label: 'person_participant', kind: 'people', key: 'people', required: true, width: 'long' },
  { label: 'org_send', kind: 'unit', key: 'unit', required: true, width: 'long' },
  { label: 'corpus_document', kind: 'units', key: 'units', required: true, width: 'long' },
]

/** Marks every empty value as a fault. */
const faultsOf = (values: Everything): Faults<Everything> =>
  Object.fromEntries(Object.entries(values).map(([key, value]) => [key, !value && 'not_empty']))

export const forms: Group = {
  FormFields: {
    empty: () => void navigation.openPage(() => <Fields />),
    'with its faults': () => void navigation.openPage(() => <Fields faults={faultsOf(nothing)} />),
  },
  FormDialog: {
    empty: () => navigation.show((close) => <SkipForm text="" onSent={close} />),
    'many fields': () =>
      navigation.show((close) => <SkipForm text={longText} fieldCount={6} onSent={close} />),
  },
}

function Fields({ faults }: { faults?: Faults<Everything> }) {
  const form = useController(() => new FormController(nothing))
  const { values } = useControllerState(form)
  return (
    <main>
      <FormBody>
        <FormFields rows={rows} values={values} faults={faults} onChange={form.changed} />
      </FormBody>
    </main>
  )
}

function SkipForm({ text, fieldCount = 1, onSent }: SkipFormProps) {
  const [texts, setTexts] = useState(Array.from({ length: fieldCount }, () => text))
  return (
    <FormDialog
      title="Bỏ qua văn bản"
      isChanged={texts.some((each) => each !== text)}
      confirmLabel="Bỏ qua"
      canConfirm={texts.every((each) => each !== '')}
      onConfirm={() => onSent()}
    >
      {texts.map((value, index) => (
        <AppTextField
          // biome-ignore lint/suspicious/noArrayIndexKey: the fields never change
          key={index}
          hint={`Lý do ${index + 1}`}
          lines={4}
          value={value}
          onChange={(typed) => setTexts(texts.with(index, typed))}
        />
      ))}
    </FormDialog>
  )
}

interface SkipFormProps {
  text: string
  fieldCount?: number
  onSent(): void
}
