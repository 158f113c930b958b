import { StateController } from '../../state/StateController'
import type { MiniAppHost } from '../host/MiniAppHost'
import { type JsonMap, read, required, strictFlag, strictText, strictWhole } from '../values/readers'
import { commandTable } from './commandTable'

/** The text of a field. `changed` is called after each change, whether by the person or by the script. */
export class MiniAppTextController extends StateController<TextValue> {
  constructor(text: string, changed: (value: TextValue) => void) {
    super({ ...nothing, text })
    this.subscribe(() => changed(this.state))
  }

  changed(change: Partial<TextValue>) {
    this.emit(change)
  }

  textSet(text: string) {
    this.emit({ ...nothing, text })
  }
}

export interface TextValue {
  readonly text: string
  /** Where the selection began. -1 if nothing is selected. */
  readonly selectionBase: number
  readonly selectionExtent: number
  readonly selectionIsDirectional: boolean
  /** Where the letters begin that the keyboard is still composing. -1 if there are none. */
  readonly composingBase: number
  readonly composingExtent: number
}

const nothing: TextValue = {
  text: '',
  selectionBase: -1,
  selectionExtent: -1,
  selectionIsDirectional: false,
  composingBase: -1,
  composingExtent: -1,
}

const selection = {
  baseOffset: required(strictWhole),
  extentOffset: required(strictWhole),
  isDirectional: required(strictFlag),
}

export const onTextController = commandTable({
  constructor(host: MiniAppHost, hashCode: number, params?: JsonMap) {
    const { text = '' } = read({ text: strictText }, params)
    host.controllers.texts.objects.get(hashCode)?.dispose()
    host.controllers.texts.add(
      hashCode,
      new MiniAppTextController(text, (value) => postValue(host, hashCode, value)),
    )
  },
  addTextFieldListener(host, hashCode, params) {
    const { textFieldHashCode } = read({ textFieldHashCode: required(strictWhole) }, params)
    host.controllers.texts.link(textFieldHashCode, hashCode)
  },
  setText: (host, hashCode, params) =>
    textOf(host, hashCode)?.textSet(read({ text: required(strictText) }, params).text),
  clear: (host, hashCode) => textOf(host, hashCode)?.textSet(''),
  clearComposing: (host, hashCode) =>
    textOf(host, hashCode)?.changed({ composingBase: -1, composingExtent: -1 }),
  setsSlection(host, hashCode, params) {
    const { baseOffset, extentOffset, isDirectional } = read(selection, params)
    textOf(host, hashCode)?.changed({
      selectionBase: baseOffset,
      selectionExtent: extentOffset,
      selectionIsDirectional: isDirectional,
    })
  },
  dispose: (host, hashCode) => textOf(host, hashCode)?.dispose(),
})

const textOf = (host: MiniAppHost, hashCode: number) => host.controllers.texts.objects.get(hashCode)

function postValue(host: MiniAppHost, hashCode: number, value: TextValue) {
  const params = { ...value, selectionAffinity: 'TextAffinity.downstream' }
  host.postMessage({
    type: 'text_editing_controller',
    message: { hashCode, method: 'text_editing_value', params },
  })
}
