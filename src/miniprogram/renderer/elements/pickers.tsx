import { type ReactNode, useState } from 'react'
import { equal } from '../../../models/equality'
import { inTime } from '../../../platform/inTime'
import { useController } from '../../../state/hooks'
import { Loaded } from '../../../state/Loaded'
import { pickDate } from '../../../ui_kit/dates/pickDate'
import { PopupDialog } from '../../../ui_kit/dialogs/PopupDialog'
import { LoadedView } from '../../../ui_kit/lists/LoadedView'
import { depthOf, WheelColumns, type WheelOption } from '../../../ui_kit/times/WheelColumns'
import { askDate, dateSheetTable } from '../../actions/DateSheet'
import type { MiniAppElementHolder } from '../../host/MiniAppElementStore'
import { parseColour } from '../../values/colours'
import { dateText, dayText, firstDay, nearestPickable } from '../../values/dateTexts'
import { radius } from '../../values/lengths'
import {
  isMap,
  type JsonMap,
  parseJson,
  type Reader,
  raw,
  strictFlag,
  strictWhole,
  text,
  Unreadable,
} from '../../values/readers'
import { textStyle } from '../../values/styles'
import { Box } from '../Box'
import { child, partsIn, strictPart } from '../elementReaders'
import { type Drawn, kind } from '../kinds'
import { keepsTaps, tappable } from '../taps'
import { useKept } from '../useKept'
import styles from './pickers.module.css'

// ---- elements that open a picker when they are tapped ----

const Opener = ({ onTap, children }: OpenerProps) => <Box {...tappable(onTap)}>{children}</Box>

interface OpenerProps {
  element: MiniAppElementHolder
  onTap(): void
  children: ReactNode
}

const dayPickerTable = { defaultValue: dayText, start: dayText, end: dayText, child }

const days = 24 * 60 * 60 * 1000

function DayPicker({ defaultValue, start, end, child, element }: Drawn<typeof dayPickerTable>) {
  const open = async () => {
    if (!element.store.host.stage.isInFront) return
    const day = await pickDate({
      startDate: defaultValue ?? new Date(),
      earliestDate: start ?? firstDay,
      latestDate: end ?? new Date(Date.now() + 3650 * days),
    })
    if (day)
      element.sendEvent('callbackResult', { value: [day.getFullYear(), day.getMonth() + 1, day.getDate()] })
  }
  return (
    <Opener element={element} onTap={open}>
      {child}
    </Opener>
  )
}

const { dateOrder: _, ...sheetTable } = dateSheetTable
const dateSheetElementTable = { ...sheetTable, child }

function DateSheetElement({ child, element, ...sheet }: Drawn<typeof dateSheetElementTable>) {
  const open = async () => {
    const tell = (date: Date) => element.sendEvent('callbackChange', { value: dateText(date) })
    const answered = await askDate(element.store.host.stage, { ...sheet, dateOrder: 'dmy' }, tell)
    if (answered?.answer === 'confirmed') tell(answered.date)
    if (answered?.answer === 'cancelled') element.sendEvent('callbackCancel', {})
  }
  return (
    <Opener element={element} onTap={open}>
      {child}
    </Opener>
  )
}

// ---- a choice on several wheels ----

const optionPickerTable = { items: raw, defaultValue: raw, child }

function OptionPicker({ items, defaultValue, child, element }: Drawn<typeof optionPickerTable>) {
  const open = async () => {
    const options = optionsOf(items)
    const given = Array.isArray(defaultValue) ? defaultValue : []
    if (!given.every(Number.isInteger)) return
    const chosen = given.length > 0 ? given : Array.from({ length: depthOf(options) }, () => 0)
    const value = await element.store.host.stage.show<readonly number[]>((close) => (
      <OptionDialog options={options} chosen={chosen} onClose={close} />
    ))
    if (value) element.sendEvent('callbackResult', { value })
  }
  return (
    <Opener element={element} onTap={open}>
      {child}
    </Opener>
  )
}

const optionsOf = (items: unknown): readonly WheelOption[] =>
  Array.isArray(items)
    ? items.map((item) => ({
        label: (isMap(item) && text(item, 'label')) || '',
        options: isMap(item) ? optionsOf(item.subItems) : [],
      }))
    : []

function OptionDialog({ options, onClose, ...given }: OptionDialogProps) {
  const [chosen, setChosen] = useState(given.chosen)
  return (
    <PopupDialog label="Confirm">
      <div className={styles.wheels}>
        <WheelColumns options={options} chosen={chosen} onChosen={setChosen} />
      </div>
      <footer className={styles.answers}>
        <button type="button" onClick={() => onClose()}>
          Cancel
        </button>
        <button type="button" onClick={() => onClose(chosen)}>
          Confirm
        </button>
      </footer>
    </PopupDialog>
  )
}

interface OptionDialogProps {
  options: readonly WheelOption[]
  chosen: readonly number[]
  onClose(chosen?: readonly number[]): void
}

// ---- a calendar on the page ----

/** Reads milliseconds since 1970. Refuses a number that is too large for a date. */
const moment: Reader<Date | undefined> = (values, key) => {
  const milliseconds = strictWhole(values, key)
  if (milliseconds === undefined) return undefined
  if (Math.abs(milliseconds) > 1e8 * days) throw new Unreadable(`${key} is no date`)
  return nearestPickable(new Date(milliseconds))
}

/** Reads one of `names`. Undefined if there is no value. */
const named =
  <const Name extends string>(...names: readonly Name[]): Reader<Name | undefined> =>
  (values, key) => {
    const value = values?.[key]
    if ((value ?? null) === null) return undefined
    return names.find((name) => name === value) ?? refuse(key)
  }

const listIn: Reader<readonly unknown[] | undefined> = (values, key) => {
  if ((values?.[key] ?? null) === null) return undefined
  const list = parseJson(text(values, key))
  return Array.isArray(list) ? list : refuse(key)
}

function refuse(key: string): never {
  throw new Unreadable(`${key} is of another kind`)
}

const optionalColour: Reader<string | undefined> = (values, key) =>
  (values?.[key] ?? null) === null ? undefined : parseColour(values?.[key])

const calendarConfig = {
  dayTextStyle: textStyle,
  disabledDayTextStyle: textStyle,
  selectedYearTextStyle: textStyle,
  selectedRangeDayTextStyle: textStyle,
  todayTextStyle: textStyle,
  yearTextStyle: textStyle,
  weekdayLabelTextStyle: textStyle,
  controlsTextStyle: textStyle,
  selectedDayTextStyle: textStyle,
  dayBorderRadius: radius,
  yearBorderRadius: radius,
  firstDate: moment,
  lastDate: moment,
  currentDate: moment,
  calendarViewMode: named('day', 'year'),
  calendarType: named('single', 'multi', 'range'),
  weekdayLabels: listIn,
  selectedDayHighlightColor: optionalColour,
  selectedRangeHighlightColor: optionalColour,
  firstDayOfWeek: strictWhole,
  nextMonthIcon: strictPart,
  lastMonthIcon: strictPart,
  customModePickerIcon: strictPart,
  centerAlignModePicker: strictFlag,
}

const calendarTable = {
  config: partsIn(calendarConfig),
  value: (values: JsonMap | undefined, key: string) =>
    listIn(values, key)?.map((value) => (Number.isInteger(value) ? new Date(value as number) : refuse(key))),
  displayedMonthDate: moment,
}

/** The code of the calendar is loaded only when one is drawn, because few pages have any. */
function Calendar({ config, value, displayedMonthDate, element }: Drawn<typeof calendarTable>) {
  const code = useController(
    () => new Loaded(() => inTime(import('../../../ui_kit/dates/SelectionCalendar'))),
    (code) => code.load(),
  )
  const [{ given, days }, setChosen] = useKept<ChosenDays>(element, 'chosen', { given: value, days: value })
  const [month, setMonth] = useKept(element, 'month', displayedMonthDate)
  const {
    dayTextStyle,
    dayBorderRadius: borderRadius,
    ...look
  } = config ?? ({} as Partial<NonNullable<typeof config>>)
  return (
    <Box width={Number.POSITIVE_INFINITY} {...keepsTaps}>
      <LoadedView loaded={code}>
        {({ SelectionCalendar }) => (
          <SelectionCalendar
            kind={look.calendarType ?? 'range'}
            // If the script has sent other days since the person chose, the days from the script are shown.
            chosen={(equal(given, value) ? days : value) ?? []}
            earliest={look.firstDate ?? new Date(1970, 0, 1)}
            latest={look.lastDate ?? new Date(new Date().getFullYear() + 50, 0, 1)}
            today={look.currentDate ?? new Date()}
            startMonth={month}
            beginsWithYears={look.calendarViewMode === 'year'}
            firstDayOfWeek={look.firstDayOfWeek}
            weekdays={look.weekdayLabels?.map(String)}
            colour={look.selectedDayHighlightColor}
            rangeColour={look.selectedRangeHighlightColor}
            looks={{
              ...(dayTextStyle && { day: dayTextStyle }),
              ...(borderRadius && { day_button: { borderRadius } }),
              ...(look.weekdayLabelTextStyle && { weekday: look.weekdayLabelTextStyle }),
            }}
            stateLooks={{
              ...(look.disabledDayTextStyle && { disabled: look.disabledDayTextStyle }),
              ...(look.todayTextStyle && { today: look.todayTextStyle }),
              selected: { ...(dayTextStyle && { color: 'var(--white)' }), ...look.selectedDayTextStyle },
              range_middle: { ...dayTextStyle, ...look.selectedRangeDayTextStyle },
            }}
            yearLook={{
              ...look.yearTextStyle,
              ...(look.yearBorderRadius && { borderRadius: look.yearBorderRadius }),
            }}
            selectedYearLook={look.selectedYearTextStyle}
            titleLook={look.controlsTextStyle}
            isTitleCentred={look.centerAlignModePicker}
            lastMonthIcon={look.lastMonthIcon}
            nextMonthIcon={look.nextMonthIcon}
            titleIcon={look.customModePickerIcon}
            onChosen={(days) => {
              setChosen({ given: value, days })
              element.sendEvent('onValueChanged', {
                dateTimes: JSON.stringify(days.map((day) => day.getTime())),
              })
            }}
            onMonthShown={(month) => {
              setMonth(month)
              element.sendEvent('onDisplayedMonthChanged', { date: month.getTime() })
            }}
          />
        )}
      </LoadedView>
    </Box>
  )
}

interface ChosenDays {
  /** The days that the script had sent when the person chose `days`. */
  readonly given: readonly Date[] | undefined
  readonly days: readonly Date[] | undefined
}

export const pickerElements = {
  mp_date_picker: kind(dayPickerTable, DayPicker),
  mp_date_cupertino_picker: kind(dateSheetElementTable, DateSheetElement),
  mp_picker: kind(optionPickerTable, OptionPicker),
  calendar_date_picker_2: kind(calendarTable, Calendar),
}
