import { childOrEmpty, int, list, record } from '../../models/record'
import { StaffContact } from '../people/StaffContact'

export class Assistant extends record('Assistant', {
  assistantID: int(),
  userDTO: childOrEmpty(StaffContact),
}) {}

export class LeaderAssistants extends record('LeaderAssistants', {
  leaderId: int(),
  assistantDTOList: list(childOrEmpty(Assistant)),
}) {}
