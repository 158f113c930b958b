import { DashboardRepository } from '../../../services/dashboard/DashboardRepository'
import { SignList, SignPart } from '../../../services/sign/SignList'
import { figureOf } from '../../../shared/home/figureOf'
import { useHomeFigure } from '../../../shared/home/homeFigures'
import { useController, useControllerState } from '../../../state/hooks'
import { Loaded } from '../../../state/Loaded'
import { SessionStore } from '../../../state/Session'
import { CardFrame } from '../../../ui_kit/cards/CardFrame'
import { CountTile } from '../../../ui_kit/cards/CountTile'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import { signListOpener } from './signListOpener'

/** How many documents will soon reach the person, or the leaders whom the person assists. */
export function DocumentsToHandleCard() {
  const t = useTexts()
  const { hasFlagAndList } = SessionStore.current.orgRoles
  const forthcoming = useController(
    () => new Loaded((signal) => new DashboardRepository().countForthcoming(hasFlagAndList, signal)),
  )
  useHomeFigure(() => forthcoming.load())
  return (
    <CardFrame title={t('document_willbe_handle')}>
      <CountTile
        look="orange"
        label={t('document_willbe_handle')}
        count={figureOf(useControllerState(forthcoming), (count) => count)}
        onOpen={signListOpener(hasFlagAndList ? SignList.review : SignList.signature, SignPart.comingSoon)}
      />
    </CardFrame>
  )
}
