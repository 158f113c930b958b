import type { MiniAppHost } from '../host/MiniAppHost'
import { type JsonMap, read, required, strictFlag, strictText, strictWhole } from '../values/readers'
import { commandTable } from './commandTable'

/** Lets the script give a field the focus, or take it away. */
export class MiniAppFocusNode {
  /** Null while the field isn't drawn. */
  field: { focus(): void; blur(): void } | null = null
  /** Whether the script asked for the focus before the field was drawn. */
  isAwaited = false

  constructor(readonly settings: { readonly skipTraversal: boolean; readonly canRequestFocus: boolean }) {}

  requestFocus() {
    this.isAwaited = !this.field
    if (this.settings.canRequestFocus) this.field?.focus()
  }

  unfocus() {
    this.isAwaited = false
    this.field?.blur()
  }
}

const settings = {
  debugLabel: strictText,
  skipTraversal: required(strictFlag),
  canRequestFocus: required(strictFlag),
  descendantsAreFocusable: required(strictFlag),
}

export const onFocusNode = commandTable({
  constructor: ({ controllers }: MiniAppHost, hashCode: number, params?: JsonMap) =>
    controllers.focusNodes.add(hashCode, new MiniAppFocusNode(read(settings, params))),
  addTextFieldListener({ controllers }, hashCode, params) {
    // In spite of its name, `focusNodeHashCode` is the `hashCode` of the text field.
    const { focusNodeHashCode } = read({ focusNodeHashCode: required(strictWhole) }, params)
    controllers.focusNodes.link(focusNodeHashCode, hashCode)
  },
  unfocus: ({ controllers }, hashCode) => controllers.focusNodes.objects.get(hashCode)?.unfocus(),
  requestFocus: ({ controllers }, hashCode) => controllers.focusNodes.objects.get(hashCode)?.requestFocus(),
  dispose({ controllers }, hashCode) {
    const node = controllers.focusNodes.objects.get(hashCode)
    if (node) node.field = null
  },
})
