import type { DateLib } from 'react-day-picker'
import { enGB } from 'react-day-picker/locale/en-GB'
import { vi } from 'react-day-picker/locale/vi'
import styles from './CalendarPicker.module.css'

/** The props of `DayPicker` that all calendars share. */
export const calendarParts = (isVi: boolean) => ({
  locale: isVi ? vi : enGB,
  formatters: {
    formatWeekdayName: (day: Date, _: unknown, dateLib?: DateLib) => dateLib?.format(day, 'ccccc') ?? '',
  },
  labels: {
    labelDayButton: (day: Date, _: unknown, __: unknown, dateLib?: DateLib) =>
      `${day.getDate()}, ${dateLib?.format(day, 'PPPP')}`,
  },
  classNames: {
    month_caption: styles.caption,
    month_grid: styles.grid,
    weekday: styles.weekday,
    day: styles.cell,
    day_button: styles.day,
  },
})
