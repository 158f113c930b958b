import type { CSSProperties, HTMLAttributes } from 'react'
import type { MiniAppElementHolder } from '../../host/MiniAppElementStore'
import { MiniAppTextController } from '../../protocol/textControllers'
import { decorationBorder, fieldBorder } from '../../values/borders'
import { colour, colourOrClear } from '../../values/colours'
import { contentPadding, insets, paddingOf, parseInsetsText, sizeLimits } from '../../values/lengths'
import {
  choice,
  flag,
  isMap,
  type JsonMap,
  number,
  oneOf,
  or,
  required,
  strictFlag,
  strictText,
  strictWhole,
  text,
  Unreadable,
  whole,
} from '../../values/readers'
import { textStyle } from '../../values/styles'
import { lengthLimits, limitLength, textFormatters } from '../../values/textFormatters'
import { partsIn, strictPart } from '../elementReaders'
import { type Drawn, kind } from '../kinds'
import { TextInput } from '../TextInput'
import { useLinked } from '../useLinked'

// ---- keyboards ----

/** The browser's names for the on-screen keyboards. */
const keyboards = {
  text: 'text',
  multiline: 'text',
  number: 'numeric',
  signed: 'text',
  decimal: 'decimal',
  phone: 'tel',
  datetime: 'text',
  emailAddress: 'email',
  url: 'url',
  visiblePassword: 'text',
  name: 'text',
  streetAddress: 'text',
  none: 'none',
} as const

/** The browser's names for what the Enter key does. */
const actions = {
  none: undefined,
  unspecified: undefined,
  done: 'done',
  go: 'go',
  search: 'search',
  send: 'send',
  next: 'next',
  previous: 'previous',
  continueAction: 'next',
  join: 'go',
  route: 'go',
  emergencyCall: 'go',
  newline: 'enter',
} as const

const namesOf = <Name extends string>(table: Readonly<Record<Name, unknown>>) => Object.keys(table) as Name[]

type Keyboard = keyof typeof keyboards
type Action = keyof typeof actions

const keyboardOf = (name: Keyboard | undefined, action: Action | undefined): HTMLAttributes<HTMLElement> => ({
  inputMode: name && keyboards[name],
  enterKeyHint: action && actions[action],
})

/**
 * Whether the Enter key ends the input. In a field with several lines it starts a new line, unless its action says
 * otherwise.
 */
const isSubmitted = (isMultiline: boolean, action: Action | undefined) =>
  !isMultiline || (action !== undefined && actions[action] !== undefined && action !== 'newline')

// ---- "text_field": the script can control the text ----

const decorationTable = {
  icon: strictPart,
  iconColor: colourOrClear,
  label: strictPart,
  labelText: strictText,
  labelStyle: textStyle,
  floatingLabelStyle: textStyle,
  helperText: strictText,
  helperStyle: textStyle,
  helperMaxLines: strictWhole,
  hintText: strictText,
  hintStyle: textStyle,
  hintTextDirection: choice('rtl', 'ltr'),
  hintMaxLines: strictWhole,
  errorText: strictText,
  errorStyle: textStyle,
  errorMaxLines: strictWhole,
  isCollapsed: strictFlag,
  isDense: strictFlag,
  contentPadding: (values: JsonMap | undefined, key: string) => parseInsetsText(strictText(values, key)),
  prefixIcon: strictPart,
  prefix: strictPart,
  prefixText: strictText,
  prefixStyle: textStyle,
  prefixIconColor: colourOrClear,
  prefixIconLimits: (values: JsonMap | undefined) => sizeLimits(values, 'prefixIconConstraints'),
  suffixIcon: strictPart,
  suffix: strictPart,
  suffixText: strictText,
  suffixStyle: textStyle,
  suffixIconColor: colourOrClear,
  suffixIconLimits: (values: JsonMap | undefined) => sizeLimits(values, 'suffixIconConstraints'),
  counter: strictPart,
  counterText: strictText,
  counterStyle: textStyle,
  filled: strictFlag,
  fillColor: colourOrClear,
  focusColor: colourOrClear,
  hoverColor: colourOrClear,
  constraints: sizeLimits,
  errorBorder: fieldBorder,
  focusedBorder: fieldBorder,
  focusedErrorBorder: fieldBorder,
  disabledBorder: fieldBorder,
  enabledBorder: fieldBorder,
  border: fieldBorder,
  enabled: required(strictFlag),
}

const textFieldTable = {
  decoration: partsIn(decorationTable),
  inputFormatters: textFormatters,
  keyboardType: choice(...namesOf(keyboards)),
  textInputAction: choice(...namesOf(actions)),
  textCapitalization: required(choice('words', 'sentences', 'characters', 'none')),
  style: textStyle,
  textAlign: or(choice('left', 'right', 'center', 'justify', 'start', 'end'), 'start'),
  textAlignVertical: presentNumber,
  textDirection: choice('rtl', 'ltr'),
  readOnly: or(flag, false),
  showCursor: flag,
  autofocus: or(flag, false),
  obscureText: or(flag, false),
  autocorrect: or(flag, true),
  enableSuggestions: or(flag, true),
  maxLines: whole,
  minLines: whole,
  expands: or(flag, false),
  maxLength: whole,
  enabled: flag,
  cursorColor: colourOrClear,
  scrollPadding: insets,
  dragStartBehavior: required(choice('down', 'start')),
}

function presentNumber(values: JsonMap | undefined, key: string) {
  if ((values?.[key] ?? null) === null) return undefined
  return required(number)(values, key)
}

/** Converts a place from -1 (top) to 1 (bottom) to "start", "center" or "end", because a field has only these three. */
function placeNamed(place?: number) {
  if (place === undefined) return undefined
  return place < -0.5 ? 'start' : place > 0.5 ? 'end' : 'center'
}

function TextField({ element, decoration, maxLength, maxLines, ...field }: Drawn<typeof textFieldTable>) {
  const { controllers } = element.store.host
  // Used as long as the script has linked no controller to the field.
  const own = element.keep(MiniAppTextController, () => new MiniAppTextController('', () => {}))
  const linked = useLinked(controllers.texts, element)
  const focusNode = useLinked(controllers.focusNodes, element)
  const isMultiline = maxLines !== 1 && !field.obscureText
  const keyboard = field.keyboardType ?? (isMultiline ? 'multiline' : 'text')
  const isDisabled = field.enabled === false || decoration?.enabled === false
  return (
    <TextInput
      element={element}
      controller={linked ?? own}
      focusNode={focusNode}
      formatters={
        maxLength === undefined ? field.inputFormatters : [...field.inputFormatters, limitLength(maxLength)]
      }
      isMultiline={isMultiline}
      maxLines={maxLines}
      minLines={field.minLines}
      maxLength={maxLength}
      isExpanding={field.expands}
      verticalPlace={placeNamed(field.textAlignVertical)}
      isHidden={field.obscureText}
      isReadOnly={field.readOnly}
      isDisabled={isDisabled}
      autofocus={field.autofocus}
      letters={field.style}
      inputStyle={{
        textAlign: field.textAlign,
        direction: field.textDirection,
        caretColor: field.showCursor === false ? 'transparent' : field.cursorColor,
        scrollMargin: paddingOf(field.scrollPadding) ?? 20,
      }}
      keyboard={{
        ...keyboardOf(keyboard, field.textInputAction),
        autoCapitalize: field.textCapitalization,
        autoCorrect: field.autocorrect ? 'on' : 'off',
        spellCheck: field.autocorrect && field.enableSuggestions,
      }}
      decoration={
        decoration && {
          ...decoration,
          belowStyle: decoration.errorText ? decoration.errorStyle : decoration.helperStyle,
          belowLines: decoration.errorText ? decoration.errorMaxLines : decoration.helperMaxLines,
          limits: decoration.constraints,
          padding: decoration.isCollapsed ? { padding: 0 } : decoration.contentPadding,
          ...(decoration.filled && {
            fill: decoration.fillColor,
            focusFill: decoration.focusColor,
            hoverFill: decoration.hoverColor,
          }),
          enabledBorder: isDisabled ? decoration.disabledBorder : decoration.enabledBorder,
        }
      }
      isSubmitted={isSubmitted(isMultiline, field.textInputAction)}
      onTyped={(value) => element.sendEvent('onChanged', { value })}
      onSubmitted={(value) => {
        element.sendEvent('onEditingComplete', {})
        element.sendEvent('onSubmitted', { value })
      }}
      onTap={() => element.sendEvent('onTap', {})}
    />
  )
}

// ---- "editable_text": a simpler field, whose text the script can't change ----

const editableTextTable = {
  value: firstText,
  style: textStyle,
  maxLines: or(whole, 1),
  maxLength: whole,
  obscureText: or(flag, false),
  readOnly: or(flag, false),
  placeholder: text,
  placeholderStyle: textStyle,
  padding: contentPadding,
  label: editableLabel,
  focusedBorder: decorationBorder,
  enabledBorder: decorationBorder,
  cursorColor: colour,
  inputFormatters: lengthLimits,
  textInputAction: oneOf(...namesOf(actions).filter((name) => name !== 'none')),
  keyboardType: keyboardNamed,
  autofocus: or(flag, false),
  autoCorrect: or(flag, false),
}

/** Ignores a style that can't be read. */
function editableLabel(values: JsonMap | undefined) {
  const decoration = isMap(values?.decoration) ? values.decoration : undefined
  const readStyle = (): CSSProperties | undefined => {
    try {
      return textStyle(decoration, 'labelStyle')
    } catch {
      return undefined
    }
  }
  return { labelText: text(decoration, 'labelText'), labelStyle: decoration && readStyle() }
}

function keyboardNamed(values: JsonMap | undefined, key: string) {
  const type = values?.[key]
  const name = isMap(type) ? `${type.name}` : ''
  return namesOf(keyboards).find((keyboard) => name === `TextInputType.${keyboard}`)
}

function firstText(values: JsonMap | undefined, key: string, element: MiniAppElementHolder) {
  if (element.hashCode === null) throw new Unreadable('The field has no number')
  return strictText(values, key) ?? ''
}

function EditableText({ element, value, maxLines, maxLength, ...field }: Drawn<typeof editableTextTable>) {
  // Only the first `value` counts. After that, the text belongs to the person.
  const controller = element.keep(MiniAppTextController, () => new MiniAppTextController(value, () => {}))
  const tell = (event: string, more: object) =>
    element.store.host.postMessage({
      type: 'editable_text',
      message: { event, target: element.hashCode, ...more },
    })
  const isMultiline = maxLines !== 1 && !field.obscureText
  const keyboard = field.keyboardType ?? (isMultiline ? 'multiline' : 'text')
  return (
    <TextInput
      element={element}
      controller={controller}
      formatters={[...field.inputFormatters, limitLength(maxLength)]}
      isMultiline={isMultiline}
      maxLines={maxLines}
      isHidden={field.obscureText}
      isReadOnly={field.readOnly}
      autofocus={field.autofocus}
      letters={field.style}
      inputStyle={{ caretColor: field.cursorColor, scrollMargin: 20 }}
      keyboard={{
        ...keyboardOf(keyboard, field.textInputAction),
        autoCapitalize: 'none',
        autoCorrect: field.autoCorrect ? 'on' : 'off',
      }}
      decoration={{
        ...field.label,
        hintText: field.placeholder,
        hintStyle: field.placeholderStyle,
        padding: field.padding && { padding: paddingOf(field.padding) },
        focusedBorder: field.focusedBorder,
        enabledBorder: field.enabledBorder,
      }}
      isSubmitted={isSubmitted(isMultiline, field.textInputAction)}
      onTyped={(data) => tell('onChanged', { data })}
      onSubmitted={(data) => tell('onSubmitted', { data })}
      onFocusChanged={(hasFocus) => tell('focusListener', { hasFocus })}
    />
  )
}

export const textInputElements = {
  text_field: kind(textFieldTable, TextField, { needsAttributes: true }),
  editable_text: kind(editableTextTable, EditableText),
}
