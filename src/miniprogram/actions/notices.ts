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

/** Reads one of two names. The first one is the default, and any other text is refused. */
function among<const Name extends string>(...names: readonly [Name, Name]): Reader<Name> {
  return (values, key) =>
    (values?.[key] ?? null) === null ? names[0] : required(oneOf(...names))(values, key)
}

/** A notice closes after a day at the latest, because timers fail for times of several weeks. */
const maxSeconds = 24 * 3600

/** If more notices are shown, the oldest closes. */
const maxNotices = 3

/**
 * Handles the message "show_flush_bar": shows a notice over the page. The notice closes with the page or the
 * mini-program, even before its time is up.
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
    Math.max(1, Math.min(notice.duration, maxSeconds) * 1000),
  )
  close(standing().slice(maxNotices))
  host.own(closeAll)
  // If `toasts.show` has only restarted an identical notice, the loop below already runs for it.
  if (former.includes(id)) return
  while (standing().includes(id)) {
    await wait(1000)
    if (!host.stage.isInFront) close([id])
  }
}

/** Returns the ids of the notices of mini-programs that are on the screen, the latest first. */
const standing = () =>
  toasts.state.toasts.filter(({ notice, isLeaving }) => notice && !isLeaving).map(({ id }) => id)

function close(notices: readonly number[]) {
  for (const id of notices) toasts.close(id)
}

const closeAll = () => close(standing())
