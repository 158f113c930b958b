import { Logger } from '../../platform/Logger'
import { PushService } from '../../platform/PushService'
import { registry } from '../../state/ServiceRegistry'
import { translate } from '../../ui_kit/texts/LanguageController'

/**
 * Whose messages the device shows with what they say, while nobody looks at the application or it is closed. Null: nobody's.
 * It holds for all tabs.
 */
export function showMessagesOf(employeeId: number | null) {
  registry
    .get(PushService)
    .belongsTo({ employeeId, hint: translate('message_waits') })
    .catch((error) => Logger.error('PushService', error))
}
