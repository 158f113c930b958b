import type { MiniAppHost } from '../host/MiniAppHost'
import type { JsonMap } from '../values/readers'

/**
 * Handles the messages "platform_view": the script calls a method of an element. Only some kinds of elements take
 * calls.
 */
export async function onPlatformView(host: MiniAppHost, message: JsonMap) {
  const { event, hashCode, method, params, requireResult, seqId } = message
  const element = host.elementStore.find(hashCode)
  if (event !== 'methodCall' || !element || !takesCalls.has(`${element.state.node.name}`)) return
  const { methods } = element
  const run = Object.hasOwn(methods, `${method}`) ? methods[`${method}`] : undefined
  let result: unknown = null
  try {
    result = (await run?.(params as never)) ?? null
  } finally {
    // The script waits for its answer, even if the call has failed.
    if (requireResult === true) {
      host.postMessage({ type: 'platform_view', message: { event: 'methodCallCallback', seqId, result } })
    }
  }
}

/** The kinds of elements that answer calls. They answer null to a method that they don't have. */
const takesCalls = new Set([
  'mp_date_picker',
  'mp_date_cupertino_picker',
  'calendar_date_picker_2',
  'mp_picker',
  'mp_page_view',
  'mp_slider',
  'mp_will_pop_scope',
  'mp_smart_refresher',
  'mp_refresh_configuration',
  'mp_smart_refresher_classic_header',
  'mp_smart_refresher_classic_footer',
  'tab_bar',
  'default_tab_controller',
  'list_tile',
  'expansion_tile',
  'floating_action_button',
  'bottom_app_bar',
  'text_field',
  'dropdown_button',
  'button_style_button',
])
