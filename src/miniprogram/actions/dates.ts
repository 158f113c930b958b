import type { MiniAppHost } from '../host/MiniAppHost'
import { dateText } from '../values/dateTexts'
import { type JsonMap, read, required, text } from '../values/readers'
import { askDate, dateSheetTable } from './DateSheet'

/** The message "show_date_picker": a date on wheels, in a sheet. */
export async function showDatePicker(host: MiniAppHost, message: JsonMap) {
  const { time_code: code } = read({ time_code: required(text) }, message)
  const { start, end, ...options } = read(dateSheetTable, message)
  const post = (kind: string, message: JsonMap) =>
    host.postMessage({ type: `date_cupertino_picker_${kind}${code}`, message })
  const wider = (date: Date | undefined, seconds: number) => date && new Date(date.getTime() + seconds * 1000)
  const bounds = { start: wider(start, -1), end: wider(end, 1) }
  const answered = await askDate(host.stage, { ...options, ...bounds }, (date) =>
    post('change', { value: dateText(date) }),
  )
  if (answered?.answer === 'cancelled') post('callback', { method: 'callbackCancel' })
  if (answered?.answer === 'confirmed') {
    post('callback', { method: 'callbackConfirm', value: dateText(answered.date) })
  }
}
