import { Clock } from 'lucide-react'
import { formatDate } from '../../models/dates'
import type { ClockTimes } from '../../services/meetings/RoomSearchParams'
import { PopupDialog } from '../../ui_kit/dialogs/PopupDialog'
import { TapField } from '../../ui_kit/fields/TapField'
import { navigation } from '../../ui_kit/navigator/NavigationService'
import { translate, useTexts } from '../../ui_kit/texts/LanguageController'
import { TimeRangePicker } from '../../ui_kit/times/TimeRangePicker'
import type { TakenRange, TimeRange } from '../../ui_kit/times/timeRanges'
import { rangeOn } from './rangeOn'

/** A field for the start and the end. Times that are taken can't be chosen. */
export function TimesField({ day, times, taken, onChange, onClear }: TimesFieldProps) {
  const t = useTexts()
  const choose = async () => {
    const [start, end] = rangeOn(day, times) ?? []
    const range = await navigation.show<TimeRange>(
      (close) => (
        <PopupDialog label={translate('start_end_time')}>
          <TimeRangePicker day={day} start={start} end={end} taken={taken} onClose={close} />
        </PopupDialog>
      ),
      { leaveBy: 'back' },
    )
    if (range) onChange([formatDate('HH:mm', range[0]), formatDate('HH:mm', range[1])])
  }
  return (
    <TapField
      label={t('start_end_time')}
      value={times?.join(' → ') ?? ''}
      placeholder="hh:mm → hh:mm"
      icon={Clock}
      onTap={choose}
      onClear={onClear}
    />
  )
}

interface TimesFieldProps {
  day: Date
  times: ClockTimes | null
  taken?: readonly TakenRange[]
  onChange(times: ClockTimes): void
  /** If this is missing, the field can't be emptied. */
  onClear?(): void
}
