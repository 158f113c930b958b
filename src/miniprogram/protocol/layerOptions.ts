import { alignment } from '../values/alignments'
import { parseColour } from '../values/colours'
import { flag, mapOf, number, oneOf, or, type Reader, required, strictDecimal, text } from '../values/readers'

const colour: Reader<string | undefined> = (values, key) =>
  values?.[key] === undefined || values[key] === null ? undefined : parseColour(values[key])

export const sheetOptions = {
  backgroundColor: colour,
  elevation: or(number, 1),
  clipBehavior: or(oneOf('none', 'hardEdge', 'antiAlias', 'antiAliasWithSaveLayer'), 'none'),
  barrierColor: colour,
  isScrollControlled: or(flag, false),
  isDismissible: or(flag, true),
  enableDrag: or(flag, true),
  useSafeArea: or(flag, false),
  useRootNavigator: or(flag, false),
  constraints: mapOf({
    minWidth: strictDecimal,
    maxWidth: strictDecimal,
    minHeight: strictDecimal,
    maxHeight: strictDecimal,
  }),
}

export const alertOptions = {
  barrierDismissible: required(flag),
  barrierColor: colour,
  barrierLabel: text,
  useSafeArea: required(flag),
  useRootNavigator: required(flag),
}

export const dialogOptions = {
  ...alertOptions,
  width: number,
  height: number,
  dialogPosition: alignment,
  radius: or(number, 0),
}
