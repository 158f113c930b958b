import type { MeetingRoom, RoomFeature } from '../../../services/meetings/MeetingRoom'
import type { RoomSearchParams } from '../../../services/meetings/RoomSearchParams'
import type { FormRow } from '../../../shared/forms/FormRow'
import { AppTextField } from '../../../ui_kit/fields/AppTextField'
import { NumberStepperField } from '../../../ui_kit/fields/NumberStepperField'
import type { TextKey } from '../../../ui_kit/texts/keys'
import { translate } from '../../../ui_kit/texts/LanguageController'
import { DayField } from '../DayField'
import { TimesField } from '../TimesField'

export interface RoomFilter extends RoomSearchParams {
  readonly day: Date
}

/** Without the catalogue there are no services and no equipment to choose from. */
export const filterRows = (
  catalog: MeetingRoom | null,
  focusesKeyword = false,
): readonly FormRow<RoomFilter>[] => [
  {
    kind: 'own',
    draw: ({ values, onChange }) => (
      <AppTextField
        hint={translate('input_code_name_room')}
        searchIcon="start"
        autoFocus={focusesKeyword}
        value={values.codeOrNameMeeting}
        onChange={(codeOrNameMeeting) => onChange({ codeOrNameMeeting })}
      />
    ),
  },
  {
    kind: 'own',
    label: 'room_booking_date',
    draw: ({ values, onChange }) => <DayField day={values.day} onChange={(day) => onChange({ day })} />,
  },
  {
    kind: 'own',
    label: 'start_end_time',
    draw: ({ values: { day, times }, onChange }) => (
      <TimesField
        day={day}
        times={times}
        onChange={(times) => onChange({ times })}
        onClear={() => onChange({ times: null })}
      />
    ),
  },
  atLeastRow('minFreeTime', 'minimum_free_time', 'hour'),
  atLeastRow('minScale', 'minimum_scale', 'slot'),
  featureRow('services', catalog?.services),
  featureRow('equipment', catalog?.equipment),
  { kind: 'unit', label: 'unit_tree', key: 'unit' },
]

const atLeastRow = (key: 'minFreeTime' | 'minScale', label: TextKey, unit: TextKey): FormRow<RoomFilter> => ({
  kind: 'own',
  draw: ({ values, onChange }) => (
    <NumberStepperField
      label={translate(label)}
      unit={translate(unit)}
      value={values[key]}
      onChange={(number) => onChange({ [key]: number })}
    />
  ),
})

/** Both services and equipment are chosen by their ids in `sysCatIds`. */
const featureRow = (
  label: 'services' | 'equipment',
  features: readonly RoomFeature[] | null | undefined,
): FormRow<RoomFilter> => ({
  kind: 'ticks',
  label,
  key: 'sysCatIds',
  options: (features ?? []).map(({ sysCatId, name }) => ({ id: sysCatId ?? 0, label: name ?? '' })),
  when: () => Boolean(features?.length),
})
