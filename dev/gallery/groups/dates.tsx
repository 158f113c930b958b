import { useState } from 'react'
import { formatDate } from '../../../src/models/dates'
import { ReportDay } from '../../../src/shared/reports/ReportDay'
import { CalendarDateField } from '../../../src/ui_kit/dates/CalendarDateField'
import { CalendarPicker } from '../../../src/ui_kit/dates/CalendarPicker'
import { DayRangeFields } from '../../../src/ui_kit/dates/DayRangeFields'
import { pickDate } from '../../../src/ui_kit/dates/pickDate'
import { SelectionCalendar } from '../../../src/ui_kit/dates/SelectionCalendar'
import { WeekCalendarStrip } from '../../../src/ui_kit/dates/WeekCalendarStrip'
import { pickWeek } from '../../../src/ui_kit/dates/WeekPickerDialog'
import { WeekStripCalendar } from '../../../src/ui_kit/dates/WeekStripCalendar'
import { showToast } from '../../../src/ui_kit/toasts/toasts'
import { longText } from '../samples'
import type { Group } from '../table'

const leapDay = new Date(2024, 1, 29)
const tell = (day: Date) => showToast(formatDate('dd/MM/yyyy', day))

export const dates: Group = {
  pickDate: {
    filled: async () => {
      const day = await pickDate({ startDate: leapDay })
      if (day) tell(day)
    },
  },
  CalendarPicker: {
    'up to 12/12/2023': (
      <CalendarPicker startDate={leapDay} latestDate={new Date(2023, 11, 12)} onDayPicked={tell} />
    ),
  },
  SelectionCalendar: {
    'a period': <Period />,
  },
  CalendarDateField: {
    filled: <DateField start={leapDay} />,
    empty: <DateField />,
    wrong: <DateField start={leapDay} hasError />,
    'wrong and empty': <DateField hasError />,
    'very long text': <DateField placeholder={longText} />,
  },
  DayRangeFields: {
    filled: <DayRange />,
    wrong: <DayRange hasError />,
  },
  ReportDay: {
    filled: <ReportDay />,
  },
  WeekStripCalendar: {
    filled: <DayStrip />,
  },
  WeekCalendarStrip: {
    filled: <WeekStrip />,
    compact: <WeekStrip isCompact />,
  },
  WeekPickerDialog: {
    filled: async () => {
      const day = await pickWeek(new Date(2025, 5, 15), 100)
      if (day) tell(day)
    },
  },
}

function Period() {
  const [days, setDays] = useState<readonly Date[]>([new Date(2024, 1, 12), new Date(2024, 1, 20)])
  return (
    <SelectionCalendar
      kind="range"
      chosen={days}
      earliest={new Date(2020, 0)}
      latest={new Date(2030, 0)}
      today={leapDay}
      onChosen={setDays}
      onMonthShown={tell}
    />
  )
}

function DateField({ start, hasError, placeholder = 'Từ ngày' }: DateFieldProps) {
  const [day, setDay] = useState(start)
  const change = async () => {
    const picked = await pickDate({ startDate: day })
    if (picked) setDay(picked)
  }
  return (
    <CalendarDateField
      label="Từ ngày"
      value={day ? formatDate('dd/MM/yyyy', day) : ''}
      placeholder={placeholder}
      hasError={hasError}
      onTap={change}
      onClear={() => setDay(undefined)}
    />
  )
}

interface DateFieldProps {
  start?: Date
  hasError?: boolean
  placeholder?: string
}

function DayRange({ hasError }: { hasError?: boolean }) {
  const [days, setDays] = useState({ fromDate: new Date(2023, 0, 1), toDate: leapDay })
  return <DayRangeFields days={days} hasError={hasError} onChange={(day) => setDays({ ...days, ...day })} />
}

function DayStrip() {
  const [day, setDay] = useState(new Date(2024, 0, 10))
  return <WeekStripCalendar selectedDay={day} onDaySelected={setDay} />
}

function WeekStrip({ isCompact }: { isCompact?: boolean }) {
  return (
    <WeekCalendarStrip
      selectedDay={new Date(2024, 0, 10)}
      isCompact={isCompact}
      onWeekChanged={(start, end) =>
        showToast(`${formatDate('dd/MM/yyyy', start)} - ${formatDate('dd/MM/yyyy', end)}`)
      }
    />
  )
}
