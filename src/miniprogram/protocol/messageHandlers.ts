import { showDatePicker } from '../actions/dates'
import { answerPath } from '../actions/folders'
import { showFlushBar } from '../actions/notices'
import { decodeDrawable, onCustomPaint } from '../actions/painting'
import { answerPermission } from '../actions/permissions'
import { pickImages } from '../actions/pictures'
import { scrollView } from '../actions/scrolling'
import { hideKeyboard, takeTokens } from '../actions/session'
import type { MiniAppHost } from '../host/MiniAppHost'
import type { JsonMap } from '../values/readers'
import { onFocusNode } from './focusNodes'
import { onPlatformChannel } from './platformChannels'
import { onPlatformView } from './platformViews'
import type { Drawers } from './ScriptControllers'
import { onTabController } from './tabControllers'
import { onTextController } from './textControllers'

/** The handlers for messages of the script, by type. Other types are ignored. */
export const messageHandlers: Readonly<Record<string, (host: MiniAppHost, message: never) => unknown>> = {
  frame_data: ({ navigator }, frame: JsonMap) => navigator.frameReceived(frame),
  diff_data: ({ elementStore }, { diffs }: { diffs: readonly unknown[] }) => elementStore.applyDiffs(diffs),
  element_gc: ({ elementStore }, hashCodes: readonly unknown[]) => elementStore.collect(hashCodes),
  route: ({ navigator }, message: JsonMap) => navigator.onMessage(message),
  vljs: answerVLJS,
  platform_channel: onPlatformChannel,
  platform_view: onPlatformView,
  tab_controller: onTabController,
  drawer_controller: moveDrawer,
  text_editing_controller: onTextController,
  focus_node: onFocusNode,
  scroll_view: scrollView,
  permision_handler: answerPermission,
  show_date_picker: showDatePicker,
  hideKeyboard,
  show_flush_bar: showFlushBar,
  path_provider: answerPath,
  image_picker: pickImages,
  get_access_token: takeTokens,
  custom_paint: onCustomPaint,
  decode_drawable: decodeDrawable,
}

/** Handles the message "vljs": the script reaches its own objects through the host. */
async function answerVLJS(host: MiniAppHost, call: JsonMap) {
  const message = await host.invokeVLJS(call).then(
    (text) => ({ requestId: call.requestId, result: JSON.parse(text)?.value }),
    () => 'err',
  )
  host.postMessage({ type: 'vljs', message })
}

function moveDrawer(
  { controllers }: MiniAppHost,
  { method, hashCode }: { method: string; hashCode: number },
) {
  const move = Object.hasOwn(drawerMoves, method) ? drawerMoves[method] : undefined
  const drawers = controllers.drawers.get(hashCode)
  if (drawers) move?.(drawers)
}

const drawerMoves: Readonly<Record<string, (drawers: Drawers) => void>> = {
  openDrawer: (drawers) => drawers.open('start'),
  openEndDrawer: (drawers) => drawers.open('end'),
  closeDrawer: (drawers) => drawers.close('start'),
  closeEndDrawer: (drawers) => drawers.close('end'),
}
