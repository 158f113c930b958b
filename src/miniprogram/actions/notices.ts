import { wait } from '../../platform/wait'
import { toasts } from '../../ui_kit/toasts/toasts'
import type { MiniAppHost } from '../host/MiniAppHost'
import { parseColour } from '../values/colours'
import { flag, type JsonMap, oneOf, or, type Reader, read, required, text, whole } from '../values/readers'

const table = {
  flushBarStatus: required(oneOf('FlushbarType.SUCCESS', 'FlushbarType.INFO', 'FlushbarType.ERROR')),
  titleColor: or(whole, -1),
  flushBarPosition: among('FlushbarPosition.BOTTOM', 'FlushbarPosition.TOP'),
  flushBarStyle: among('FlushbarStyle.FLOATING', 'FlushbarStyle.GROUNDED'),
  isDismissible: or(flag, true),
  backgroundColor: or(whole, -1),
  /** In seconds. */
  duration: or(whole, 2),
  messageText: or(text, 'null'),
}

/** The first when nothing is said. Another text than these is refused. */
function among<const Name extends string>(...names: readonly [Name, Name]): Reader<Name> {
  return (values, key) =>
    (values?.[key] ?? null) === null ? names[0] : required(oneOf(...names))(values, key)
}

/** In seconds. Timers know no longer ones than some weeks. */
const longest = 24 * 3600

/** At a time. The oldest gives way. */
const most = 3

/**
 * The message "show_flush_bar": a notice over the page. It goes with the page and the mini-program, however long it was
 * to stay.
 */
export async function showFlushBar(host: MiniAppHost, message: JsonMap) {
  const notice = read(table, message)
  if (!host.stage.isInFront) return
  const former = standing()
  const id = toasts.show(
    {
      look: 'normal',
      message: notice.messageText,
      position: notice.flushBarPosition === 'FlushbarPosition.TOP' ? 'top' : 'bottom',
      notice: {
        ground: parseColour(notice.backgroundColor),
        ink: parseColour(notice.titleColor),
        icon: notice.flushBarStatus === 'FlushbarType.ERROR' ? 'wrong' : 'done',
        isGrounded: notice.flushBarStyle === 'FlushbarStyle.GROUNDED',
        isSteady: !notice.isDismissible,
      },
    },
    Math.max(1, Math.min(notice.duration, longest) * 1000),
  )
  close(standing().slice(most))
  host.own(closeAll)
  // One that says the same has only begun anew.
  if (former.includes(id)) return
  while (standing().includes(id)) {
    await wait(1000)
    if (!host.stage.isInFront) close([id])
  }
}

/** Of mini-programs, the latest first. */
const standing = () =>
  toasts.state.toasts.filter(({ notice, isLeaving }) => notice && !isLeaving).map(({ id }) => id)

function close(notices: readonly number[]) {
  for (const id of notices) toasts.close(id)
}

const closeAll = () => close(standing())
