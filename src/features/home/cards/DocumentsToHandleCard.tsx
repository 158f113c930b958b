import { figureOf } from '../../../shared/home/figureOf'
import { useControllerState } from '../../../state/hooks'
import { SessionStore } from '../../../state/Session'
import { CardFrame } from '../../../ui_kit/cards/CardFrame'
import { CountTile } from '../../../ui_kit/cards/CountTile'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import type { HomeCardProps } from './homeCards'
import { signListOpener } from './signListOpener'

/** The documents on their way to the person, or to the leaders whom the person assists. */
export function DocumentsToHandleCard({ dashboard }: HomeCardProps) {
  const t = useTexts()
  const forthcoming = useControllerState(dashboard.forthcomingCount)
  const { hasFlagAndList } = SessionStore.current.orgRoles
  return (
    <CardFrame title={t('document_willbe_handle')}>
      <CountTile
        look="orange"
        label={t('document_willbe_handle')}
        count={figureOf(forthcoming, (count) => count)}
        onOpen={signListOpener(hasFlagAndList ? 3 : 1, -99)}
      />
    </CardFrame>
  )
}
