import { Presentation } from 'lucide-react'
import { DashboardRepository } from '../../services/dashboard/DashboardRepository'
import { figureOf } from '../../shared/home/figureOf'
import { useHomeFigure } from '../../shared/home/homeFigures'
import { useController, useControllerState } from '../../state/hooks'
import { Loaded } from '../../state/Loaded'
import { CardFrame } from '../../ui_kit/cards/CardFrame'
import { CountTile } from '../../ui_kit/cards/CountTile'
import { navigation } from '../../ui_kit/navigator/NavigationService'
import { useTexts } from '../../ui_kit/texts/LanguageController'

/** A card of the home page: how many rooms are free today. */
export function AvailableRoomsCard() {
  const t = useTexts()
  const rooms = useController(
    () => new Loaded((signal) => new DashboardRepository().countEmptyMeeting(signal)),
  )
  useHomeFigure(() => rooms.load())
  const count = useControllerState(rooms)
  return (
    <CardFrame title={t('meeting_room_available')}>
      <CountTile
        label={t('number_meeting_room_available')}
        count={figureOf(count, (free) => free)}
        icon={Presentation}
        look="violet"
        onOpen={() => void navigation.open('/meetingRoom')}
      />
    </CardFrame>
  )
}
