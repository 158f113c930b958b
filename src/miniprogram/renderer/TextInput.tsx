import {
  type CSSProperties,
  type HTMLAttributes,
  type KeyboardEvent,
  type ReactNode,
  useEffect,
  useId,
  useLayoutEffect,
  useRef,
  useState,
} from 'react'
import { closeKeyboard } from '../../platform/closeKeyboard'
import { pressedKey } from '../../platform/pressedKey'
import { useControllerState } from '../../state/hooks'
import type { MiniAppElementHolder } from '../host/MiniAppElementStore'
import type { MiniAppFocusNode } from '../protocol/focusNodes'
import type { MiniAppTextController } from '../protocol/textControllers'
import { borderStyle, type FieldBorder } from '../values/borders'
import type { TextFormatter } from '../values/textFormatters'
import { Box, RoomContext } from './Box'
import styles from './TextInput.module.css'
import { keepsPresses } from './taps'

/** The field of "text_field" and "editable_text". They differ in who controls the text, and in what they report. */
export function TextInput(input: TextInputProps) {
  const { controller, decoration = {}, isMultiline, letters } = input
  const id = useId()
  const { text } = useControllerState(controller)
  const { field, hasFocus } = useField(input)
  const { border, errorBorder = border, focusedErrorBorder = errorBorder } = decoration
  const borders = decoration.errorText
    ? { rest: errorBorder, focus: focusedErrorBorder }
    : { rest: decoration.enabledBorder ?? border, focus: decoration.focusedBorder ?? border }
  const label = decoration.label ?? decoration.labelText
  const { maxLength = -1 } = input
  const counter = maxLength >= 0 && `${[...text].length}/${maxLength}`
  const leastHeight = decoration.isCollapsed ? 0 : decoration.isDense && !label ? '40px' : '48px'
  const isFloating = text !== '' || hasFocus

  const attributes = {
    ...input.keyboard,
    ...field,
    id,
    value: text,
    placeholder: decoration.hintText,
    'aria-label': label ? undefined : (decoration.hintText ?? decoration.helperText ?? '…'),
    'aria-invalid': decoration.errorText ? true : undefined,
    readOnly: input.isReadOnly,
    disabled: input.isDisabled,
    autoFocus: input.autofocus,
    className: styles.input,
    style: { ...letters, ...input.inputStyle, alignContent: input.verticalPlace },
  }
  return (
    <Box
      className={styles.field}
      width={Number.POSITIVE_INFINITY}
      height={input.isExpanding ? Number.POSITIVE_INFINITY : undefined}
      style={{ ...decoration.limits, '--least-height': leastHeight }}
      data-error={decoration.errorText ? true : undefined}
      data-expands={input.isExpanding || undefined}
      {...keepsPresses}
    >
      {decoration.icon && <Part colour={decoration.iconColor}>{decoration.icon}</Part>}
      <div className={styles.column}>
        <div
          className={styles.frame}
          data-filled={text !== '' || undefined}
          data-labelled={label ? true : undefined}
          data-dense={decoration.isDense || undefined}
          style={
            {
              ...decoration.padding,
              backgroundColor: decoration.fill,
              alignItems: input.isExpanding ? undefined : input.verticalPlace,
              '--focus-fill': decoration.focusFill,
              '--hover-fill': decoration.hoverFill,
              '--hint-colour': decoration.hintStyle?.color,
              '--hint-size': decoration.hintStyle?.fontSize && `${decoration.hintStyle.fontSize}px`,
              ...frameStyle('--rest', borders.rest),
              ...frameStyle('--focus', borders.focus),
            } as CSSProperties
          }
        >
          <Part colour={decoration.prefixIconColor} look={decoration.prefixIconLimits}>
            {decoration.prefixIcon}
          </Part>
          {label && (
            <span className={styles.labelPlace}>
              <label
                htmlFor={id}
                className={styles.label}
                style={
                  isFloating
                    ? (decoration.floatingLabelStyle ?? decoration.labelStyle)
                    : decoration.labelStyle
                }
              >
                <RoomContext value={{ x: 'open', y: 'open' }}>{label}</RoomContext>
              </label>
            </span>
          )}
          <Part isWithText look={decoration.prefixStyle}>
            {decoration.prefix ?? decoration.prefixText}
          </Part>
          {isMultiline ? (
            <span
              className={styles.lines}
              // An invisible copy of the text makes the field as high as the text, up to `maxLines`.
              data-text={`${text} `}
              style={
                {
                  ...letters,
                  '--lines': input.maxLines ?? 1e4,
                  '--least': input.minLines ?? 1,
                } as CSSProperties
              }
            >
              <textarea {...(attributes as object)} rows={1} />
            </span>
          ) : (
            <input
              {...(attributes as object)}
              type={input.isHidden ? 'password' : 'text'}
              // The browser must not fill in the person's own password, because the script could read it. Nor must it
              // suggest earlier texts to the next person.
              autoComplete={input.isHidden ? 'new-password' : 'off'}
            />
          )}
          <Part isWithText look={decoration.suffixStyle}>
            {decoration.suffix ?? decoration.suffixText}
          </Part>
          <Part colour={decoration.suffixIconColor} look={decoration.suffixIconLimits}>
            {decoration.suffixIcon}
          </Part>
        </div>
        <div className={styles.below}>
          <span
            role={decoration.errorText ? 'alert' : undefined}
            style={{ ...decoration.belowStyle, '--lines': decoration.belowLines } as CSSProperties}
            data-cut={decoration.belowLines === undefined ? undefined : true}
          >
            {decoration.errorText ?? decoration.helperText}
          </span>
          <span style={decoration.counterStyle}>
            {decoration.counter ?? decoration.counterText ?? counter}
          </span>
        </div>
      </div>
    </Box>
  )
}

export interface TextInputProps {
  element: MiniAppElementHolder
  controller: MiniAppTextController
  focusNode?: MiniAppFocusNode | undefined
  formatters: readonly TextFormatter[]
  isMultiline: boolean
  maxLines?: number | undefined
  minLines?: number | undefined
  maxLength?: number | undefined
  /** The field is as high as its surroundings. */
  isExpanding?: boolean
  /** Where the text stands if the field is higher than the text. */
  verticalPlace?: 'start' | 'center' | 'end' | undefined
  isHidden?: boolean
  isReadOnly?: boolean
  isDisabled?: boolean
  autofocus?: boolean
  /** The style of the typed text. */
  letters?: CSSProperties | undefined
  inputStyle?: CSSProperties
  keyboard: HTMLAttributes<HTMLElement>
  decoration?: FieldDecoration | undefined
  /** Whether the Enter key ends the input instead of starting a new line. */
  isSubmitted: boolean
  onTyped(text: string): void
  onSubmitted(text: string): void
  onFocusChanged?(hasFocus: boolean): void
  onTap?(): void
}

export interface FieldDecoration {
  icon?: ReactNode
  iconColor?: string | undefined
  label?: ReactNode
  labelText?: string | undefined
  labelStyle?: CSSProperties | undefined
  /** The style of the label while it is above the text. */
  floatingLabelStyle?: CSSProperties | undefined
  hintText?: string | undefined
  hintStyle?: CSSProperties | undefined
  helperText?: string | undefined
  errorText?: string | undefined
  belowStyle?: CSSProperties | undefined
  /** The most lines that the text below the field may have. */
  belowLines?: number | undefined
  prefixIcon?: ReactNode
  prefixIconColor?: string | undefined
  prefixIconLimits?: CSSProperties | undefined
  prefix?: ReactNode
  prefixText?: string | undefined
  prefixStyle?: CSSProperties | undefined
  suffix?: ReactNode
  suffixText?: string | undefined
  suffixStyle?: CSSProperties | undefined
  suffixIcon?: ReactNode
  suffixIconColor?: string | undefined
  suffixIconLimits?: CSSProperties | undefined
  counter?: ReactNode
  counterText?: string | undefined
  counterStyle?: CSSProperties | undefined
  fill?: string | undefined
  focusFill?: string | undefined
  hoverFill?: string | undefined
  limits?: CSSProperties | undefined
  isCollapsed?: boolean | undefined
  isDense?: boolean | undefined
  padding?: CSSProperties | undefined
  border?: FieldBorder | undefined
  enabledBorder?: FieldBorder | undefined
  focusedBorder?: FieldBorder | undefined
  errorBorder?: FieldBorder | undefined
  focusedErrorBorder?: FieldBorder | undefined
}

const Part = ({ colour, isWithText, look, children }: PartProps) =>
  children ? (
    <span
      className={styles.part}
      style={{ ...look, color: colour ?? look?.color, '--icon-colour': colour } as CSSProperties}
      data-with-text={isWithText}
    >
      <RoomContext value={{ x: 'open', y: 'open' }}>{children}</RoomContext>
    </span>
  ) : null

interface PartProps {
  /** The colour of an icon. */
  colour?: string | undefined
  /** Whether the part is hidden while the label stands in the place of the text. */
  isWithText?: boolean
  look?: CSSProperties | undefined
  children: ReactNode
}

/** Returns the frame for the state `rest` or `focus`. CSS chooses between them, because it knows where the focus is. */
function frameStyle(state: string, border: FieldBorder | undefined) {
  if (!border) return undefined
  const { borderRadius, boxShadow } = borderStyle(border)
  return { [`${state}-line`]: boxShadow ?? 'none', [`${state}-radius`]: borderRadius } as CSSProperties
}

type TextElement = HTMLInputElement | HTMLTextAreaElement

/** Passes typed text to the controller, and changes by the script to the field. */
function useField({ controller, focusNode, formatters, ...input }: TextInputProps) {
  const field = useRef<TextElement>(null)
  /** The text before the keyboard began to compose a letter or word. Null while it composes none. */
  const composedOver = useRef<string>(null)
  const [hasFocus, setFocus] = useState(false)
  const { text, selectionBase, selectionExtent } = useControllerState(controller)

  useEffect(() => {
    if (!focusNode) return
    focusNode.field = field.current
    if (focusNode.isAwaited) focusNode.requestFocus()
    return () => {
      if (focusNode.field === field.current) focusNode.field = null
    }
  }, [focusNode])

  useLayoutEffect(() => {
    const present = field.current
    if (!present || composedOver.current !== null || selectionBase < 0 || document.activeElement !== present)
      return
    const [start, end] = [Math.min(selectionBase, selectionExtent), Math.max(selectionBase, selectionExtent)]
    if (present.selectionStart !== start || present.selectionEnd !== end)
      present.setSelectionRange(start, end)
  }, [text, selectionBase, selectionExtent])

  const typed = (former: string) => {
    const present = field.current
    if (!present) return
    const caret = present.selectionStart ?? present.value.length
    const raw = { text: present.value, caret }
    // A letter with its accents is typed in several steps. The text must not be changed in between.
    const isComplete = composedOver.current === null
    const edit = isComplete ? formatters.reduce((edit, format) => format(edit, former), raw) : raw
    if (edit.text !== present.value) {
      present.value = edit.text
      present.setSelectionRange(edit.caret, edit.caret)
    }
    const isChanged = edit.text !== controller.state.text
    controller.changed({ text: edit.text, selectionBase: edit.caret, selectionExtent: edit.caret })
    if (isChanged) input.onTyped(edit.text)
  }
  const focusChanged = (hasFocus: boolean) => {
    setFocus(hasFocus)
    input.onFocusChanged?.(hasFocus)
  }

  const attributes = {
    ref: field,
    onChange: () => typed(controller.state.text),
    onCompositionStart() {
      composedOver.current = controller.state.text
    },
    onCompositionEnd() {
      const former = composedOver.current ?? ''
      composedOver.current = null
      typed(former)
    },
    onSelect() {
      const { selectionStart, selectionEnd } = field.current ?? {}
      if (
        composedOver.current !== null ||
        typeof selectionStart !== 'number' ||
        typeof selectionEnd !== 'number'
      )
        return
      controller.changed({ selectionBase: selectionStart, selectionExtent: selectionEnd })
    },
    onKeyDown(event: KeyboardEvent) {
      if (pressedKey(event) !== 'Enter' || !input.isSubmitted) return
      event.preventDefault()
      // After "next", "previous" and "send", people go on typing, so the keyboard stays.
      if (!/next|previous|send/.test(input.keyboard.enterKeyHint ?? '')) closeKeyboard()
      input.onSubmitted(controller.state.text)
    },
    onFocus: () => focusChanged(true),
    onBlur: () => focusChanged(false),
    onClick: () => input.onTap?.(),
  }
  return { field: attributes, hasFocus }
}
