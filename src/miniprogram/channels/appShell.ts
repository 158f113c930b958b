import { callNumber, writeMail, writeMessage } from '../../platform/links'
import { ParleyUnreadChanged } from '../../services/parley/ParleyUnreadChanged'
import { eventBus } from '../../state/EventBus'
import { hideKeyboard } from '../actions/session'
import type { MakeChannel } from '../protocol/MiniAppChannelRegistry'

const names = [
  'logout_method_channel',
  'phoneCallMethodChannel',
  'backNotifyMethodChannel',
  'updateCountParley',
  'hideKeyBoard',
]

/** After a call, mail or message, further ones are ignored for this time, in milliseconds. */
const untilNextCall = 2000

const appShell: MakeChannel = (host) => {
  let isCalling = false
  return {
    methods: {
      logoutMethodChannel: () => host.session.accountType === 'bank' && host.stage.leave(),
      backNotifyMethodChannel: () => host.navigator.back(),

      phoneCallMethodChannel({ type, phoneNumber, email, sms }: Contact) {
        if (isCalling || !host.stage.isInFront) return
        isCalling = true
        setTimeout(() => {
          isCalling = false
        }, untilNextCall)
        if (type === 'phone') callNumber(phoneNumber)
        else if (type === 'email') writeMail(email)
        else writeMessage(sms)
      },

      updateCountParley({ countUnread }: { countUnread: unknown }) {
        if (!Number.isInteger(countUnread)) throw new Error('countUnread is no whole number')
        eventBus.fire(new ParleyUnreadChanged(countUnread as number))
      },

      hideKeyBoard: () => hideKeyboard(host),
    },
  }
}

/** All these channels have the same methods, because scripts may call a method on any of them. */
export const appShellChannels = Object.fromEntries(names.map((name) => [name, appShell]))

interface Contact {
  readonly type: string
  readonly phoneNumber: string
  readonly email: string
  readonly sms: string
}
