import type { CSSProperties } from 'react'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import { DateTimeWheels, onWheels } from '../../ui_kit/times/DateTimeWheels'
import type { MiniAppStage } from '../protocol/MiniAppStage'
import { dateTime } from '../values/dateTexts'
import { flag, number, oneOf, or, text, type ValuesOf } from '../values/readers'
import { textStyleOrPlain } from '../values/styles'
import { MiniAppSheet } from '../view/MiniAppLayers'
import styles from './DateSheet.module.css'

/** The options of a date sheet that scripts can set. */
export const dateSheetTable = {
  cancelText: text,
  confirmText: text,
  cancelStyle: textStyleOrPlain,
  confirmStyle: textStyleOrPlain,
  topRadius: or(number, 0),
  mode: or(oneOf('time', 'date', 'dateAndTime', 'monthYear'), 'date'),
  dateOrder: or(oneOf('dmy', 'mdy', 'ymd', 'ydm'), 'dmy'),
  defaultValue: dateTime,
  start: dateTime,
  end: dateTime,
  isDismissible: or(flag, true),
  enableDrag: or(flag, true),
}

type DateSheetOptions = ValuesOf<typeof dateSheetTable>

/**
 * Asks for a date, and resolves after the sheet has closed. Returns undefined if people closed the sheet without
 * pressing a button. `onTurned` is called for each turn of a wheel.
 */
export async function askDate(
  stage: MiniAppStage,
  options: DateSheetOptions,
  onTurned: (date: Date) => void,
) {
  const { start: earliest, end: latest } = options
  let picked = onWheels(options.defaultValue ?? new Date(), { earliest, latest })
  const answer = await stage.show<'confirmed' | 'cancelled'>(
    (close) => (
      <DateSheet
        {...options}
        startDate={picked}
        onTurned={(date) => {
          picked = date
          onTurned(date)
        }}
        onAnswer={close}
      />
    ),
    options.isDismissible ? 'anything' : 'back',
  )
  return answer && { answer, date: picked }
}

function DateSheet({ onTurned, onAnswer, startDate, ...sheet }: DateSheetProps) {
  const t = useTexts()
  const button = (label: string | undefined, style: CSSProperties, answer: 'confirmed' | 'cancelled') =>
    label === undefined ? (
      <span />
    ) : (
      <button type="button" style={style} onClick={() => onAnswer(answer)}>
        {label}
      </button>
    )
  return (
    <MiniAppSheet
      label={t('choose_date')}
      isDismissible={sheet.isDismissible}
      enableDrag={sheet.enableDrag}
      backgroundColor="var(--surface)"
      barrierColor="var(--ink-45)"
      radius={sheet.topRadius}
    >
      <div className={styles.sheet}>
        <header>
          {button(sheet.cancelText, sheet.cancelStyle, 'cancelled')}
          {button(sheet.confirmText, sheet.confirmStyle, 'confirmed')}
        </header>
        <DateTimeWheels
          mode={sheet.mode}
          order={sheet.dateOrder}
          startDate={startDate}
          earliest={sheet.start}
          latest={sheet.end}
          onPicked={onTurned}
        />
      </div>
    </MiniAppSheet>
  )
}

interface DateSheetProps extends DateSheetOptions {
  startDate: Date
  onTurned(date: Date): void
  onAnswer(answer: 'confirmed' | 'cancelled'): void
}
