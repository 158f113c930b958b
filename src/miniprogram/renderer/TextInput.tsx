import {
  type CSSProperties,
  type HTMLAttributes,
  type KeyboardEvent,
  type ReactNode,
  useEffect,
  useId,
  useLayoutEffect,
  useRef,
} from 'react'
import { closeKeyboard } from '../../platform/closeKeyboard'
import { useControllerState } from '../../state/hooks'
import type { MiniAppElementHolder } from '../host/MiniAppElementStore'
import type { MiniAppFocusNode } from '../protocol/focusNodes'
import type { MiniAppTextController } from '../protocol/textControllers'
import { borderStyle, type FieldBorder } from '../values/borders'
import type { TextFormatter } from '../values/textFormatters'
import { Box, RoomContext } from './Box'
import styles from './TextInput.module.css'

/** The field of both elements for text. They differ in whose the text is, and in what they report. */
export function TextInput(input: TextInputProps) {
  const { element, controller, decoration = {}, isMultiline, letters } = input
  const id = useId()
  const { text } = useControllerState(controller)
  const field = useField(input)
  const { border, errorBorder = border, focusedErrorBorder = errorBorder } = decoration
  const borders = decoration.errorText
    ? { rest: errorBorder, focus: focusedErrorBorder }
    : { rest: decoration.enabledBorder ?? border, focus: decoration.focusedBorder ?? border }
  const label = decoration.label ?? decoration.labelText
  const counter = input.maxLength !== undefined && `${[...text].length}/${input.maxLength}`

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
    style: { ...letters, ...input.inputStyle },
  }
  return (
    <Box element={element} className={styles.field} data-error={decoration.errorText ? true : undefined}>
      {decoration.icon && <Part colour={decoration.iconColor}>{decoration.icon}</Part>}
      <div className={styles.column}>
        <div
          className={styles.frame}
          data-filled={text !== '' || undefined}
          data-labelled={label ? true : undefined}
          style={
            {
              ...decoration.padding,
              background: decoration.fill,
              '--hint-colour': decoration.hintStyle?.color,
              '--hint-size': decoration.hintStyle?.fontSize && `${decoration.hintStyle.fontSize}px`,
              ...frameStyle('--rest', borders.rest),
              ...frameStyle('--focus', borders.focus),
            } as CSSProperties
          }
        >
          <Part colour={decoration.prefixIconColor}>{decoration.prefixIcon}</Part>
          {label && (
            <label htmlFor={id} className={styles.label} style={decoration.labelStyle}>
              <RoomContext value={{ x: 'open', y: 'open' }}>{label}</RoomContext>
            </label>
          )}
          <Part>{decoration.prefix ?? decoration.prefixText}</Part>
          {isMultiline ? (
            <span
              className={styles.lines}
              // As high as its text, up to its most lines.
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
            <input {...(attributes as object)} type={input.isHidden ? 'password' : 'text'} />
          )}
          <Part>{decoration.suffix ?? decoration.suffixText}</Part>
          <Part colour={decoration.suffixIconColor}>{decoration.suffixIcon}</Part>
        </div>
        <div className={styles.below}>
          <span role={decoration.errorText ? 'alert' : undefined} style={decoration.belowStyle}>
            {decoration.errorText ?? decoration.helperText}
          </span>
          <span>{decoration.counter ?? decoration.counterText ?? counter}</span>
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
  isHidden?: boolean
  isReadOnly?: boolean
  isDisabled?: boolean
  autofocus?: boolean
  /** Of the text that is typed. */
  letters?: CSSProperties | undefined
  inputStyle?: CSSProperties
  keyboard: HTMLAttributes<HTMLElement>
  decoration?: FieldDecoration | undefined
  /** Whether the Enter key ends the input, and doesn't begin a line. */
  isSubmitted: boolean
  onTyped(text: string): void
  onSubmitted(text: string): void
  onFocusChanged?(hasFocus: boolean): void
  onTap?(): void
}

/** What stands around the text. */
export interface FieldDecoration {
  icon?: ReactNode
  iconColor?: string | undefined
  label?: ReactNode
  labelText?: string | undefined
  labelStyle?: CSSProperties | undefined
  hintText?: string | undefined
  hintStyle?: CSSProperties | undefined
  helperText?: string | undefined
  errorText?: string | undefined
  belowStyle?: CSSProperties | undefined
  prefixIcon?: ReactNode
  prefixIconColor?: string | undefined
  prefix?: ReactNode
  prefixText?: string | undefined
  suffix?: ReactNode
  suffixText?: string | undefined
  suffixIcon?: ReactNode
  suffixIconColor?: string | undefined
  counter?: ReactNode
  counterText?: string | undefined
  fill?: string | undefined
  padding?: CSSProperties | undefined
  border?: FieldBorder | undefined
  enabledBorder?: FieldBorder | undefined
  focusedBorder?: FieldBorder | undefined
  errorBorder?: FieldBorder | undefined
  focusedErrorBorder?: FieldBorder | undefined
}

const Part = ({ colour, children }: { colour?: string | undefined; children: ReactNode }) =>
  children ? (
    <span className={styles.part} style={{ color: colour }}>
      <RoomContext value={{ x: 'open', y: 'open' }}>{children}</RoomContext>
    </span>
  ) : null

/** For both states the frame is drawn by CSS, which knows where the focus is. */
function frameStyle(state: string, border: FieldBorder | undefined) {
  if (!border) return undefined
  const { borderRadius, boxShadow } = borderStyle(border)
  return { [`${state}-line`]: boxShadow ?? 'none', borderRadius } as CSSProperties
}

type TextElement = HTMLInputElement | HTMLTextAreaElement

/** Carries what is typed to the controller, and what the script does there back to the field. */
function useField({ controller, focusNode, formatters, ...input }: TextInputProps) {
  const field = useRef<TextElement>(null)
  const isComposing = useRef(false)
  const { text, selectionBase, selectionExtent } = useControllerState(controller)

  useEffect(() => {
    if (!focusNode) return
    focusNode.field = field.current
    return () => {
      if (focusNode.field === field.current) focusNode.field = null
    }
  }, [focusNode])

  useLayoutEffect(() => {
    const present = field.current
    if (!present || isComposing.current || selectionBase < 0 || document.activeElement !== present) return
    const [start, end] = [Math.min(selectionBase, selectionExtent), Math.max(selectionBase, selectionExtent)]
    if (present.selectionStart !== start || present.selectionEnd !== end)
      present.setSelectionRange(start, end)
  }, [text, selectionBase, selectionExtent])

  const typed = (present: TextElement) => {
    const caret = present.selectionStart ?? present.value.length
    const raw = { text: present.value, caret }
    // A letter with its marks comes in several steps, and nothing may change in between.
    const edit = isComposing.current ? raw : formatters.reduce((edit, format) => format(edit), raw)
    if (edit.text !== present.value) {
      present.value = edit.text
      present.setSelectionRange(edit.caret, edit.caret)
    }
    const former = controller.state.text
    controller.changed({ text: edit.text, selectionBase: edit.caret, selectionExtent: edit.caret })
    if (edit.text !== former) input.onTyped(edit.text)
  }

  return {
    ref: field,
    onChange: () => field.current && typed(field.current),
    onCompositionStart() {
      isComposing.current = true
    },
    onCompositionEnd() {
      isComposing.current = false
      if (field.current) typed(field.current)
    },
    onSelect() {
      const { selectionStart, selectionEnd } = field.current ?? {}
      if (isComposing.current || typeof selectionStart !== 'number' || typeof selectionEnd !== 'number')
        return
      controller.changed({ selectionBase: selectionStart, selectionExtent: selectionEnd })
    },
    onKeyDown(event: KeyboardEvent) {
      if (event.key !== 'Enter' || event.nativeEvent.isComposing || !input.isSubmitted) return
      event.preventDefault()
      closeKeyboard()
      input.onSubmitted(controller.state.text)
    },
    onFocus: () => input.onFocusChanged?.(true),
    onBlur: () => input.onFocusChanged?.(false),
    onClick: () => input.onTap?.(),
  }
}
