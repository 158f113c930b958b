import type { MiniAppHost } from '../host/MiniAppHost'
import { dateText } from '../values/dateTexts'
import { type JsonMap, read, required, text } from '../values/readers'
import { askDate, dateSheetTable } from './DateSheet'

/** Handles the message "show_date_picker": shows a sheet with wheels for a date. */
export async function showDatePicker(host: MiniAppHost, message: JsonMap) {
  const { time_code: code } = read({ time_code: required(text) }, message)
  const post = (kind: string, message: JsonMap) =>
    host.postMessage({ type: `date_cupertino_picker_${kind}${code}`, message })
  const answered = await askDate(host.stage, read(dateSheetTable, message), (date) =>
    post('change', { value: dateText(date) }),
  )
  if (answered?.answer === 'cancelled') post('callback', { method: 'callbackCancel' })
  if (answered?.answer === 'confirmed') {
    post('callback', { method: 'callbackConfirm', value: dateText(answered.date) })
  }
}
