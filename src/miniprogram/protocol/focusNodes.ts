import type { MiniAppHost } from '../host/MiniAppHost'
import { type JsonMap, read, required, strictFlag, strictText, strictWhole } from '../values/readers'
import { commandTable } from './commandTable'

/** Through it the script gives a field the focus, and takes it away. */
export class MiniAppFocusNode {
  /** The field that is drawn. */
  field: { focus(): void; blur(): void } | null = null
  /** The focus was asked for before the field was drawn. */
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

/** The messages "focus_node". */
export const onFocusNode = commandTable({
  constructor: ({ controllers }: MiniAppHost, hashCode: number, params?: JsonMap) =>
    controllers.focusNodes.add(hashCode, new MiniAppFocusNode(read(settings, params))),
  addTextFieldListener({ controllers }, hashCode, params) {
    // The field's number, whatever its key says.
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
