import { MeetingRepository } from '../../../services/meetings/MeetingRepository'
import { useController } from '../../../state/hooks'
import { Loaded } from '../../../state/Loaded'
import { LoadedView } from '../../../ui_kit/lists/LoadedView'
import { RoomDetailPanel } from './RoomDetailPanel'

export function RoomHead({ id }: { id: number }) {
  const room = useController(
    () => new Loaded((signal) => new MeetingRepository().getResourceDetail(id, signal)),
    (room) => room.load(),
  )
  return <LoadedView loaded={room}>{(room) => <RoomDetailPanel room={room} />}</LoadedView>
}
