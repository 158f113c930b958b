import { child, int, list, omitted, optional, record, text } from '../../models/record'

/** A service or a piece of equipment that a room has. */
export class RoomFeature extends record('RoomFeature', {
  sysCatId: optional(int()),
  code: optional(text()),
  name: optional(text()),
  value: optional(text()),
}) {}

export class MeetingRoom extends record('MeetingRoom', {
  location: optional(text()),
  area: optional(int()),
  /** Identifies the room in all calls. */
  meetingResourceId: optional(int()),
  code: optional(text()),
  name: optional(text()),
  description: optional(text()),
  sysOrgId: optional(int()),
  /** The number of seats. */
  scale: optional(int()),
  floor: optional(int()),
  sysOrgName: optional(text()),
  services: omitted(optional(list(child(RoomFeature)))),
  equipment: omitted(optional(list(child(RoomFeature)))),
}) {}
