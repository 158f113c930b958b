import { flag, int, json, list, record } from './record'

const anything = json<unknown>([])

/** The units and people for whom a person is manager, leader, secretary or assistant. */
export class UserOrgRoles extends record('UserOrgRoles', {
  userId: int(),
  managerOfOrg: list(json()),
  lstSecretary: anything,
  lstAssistant: list(json()),
  leaderOfOrg: list(json()),
  secretaryOfOrg: list(json()),
  lstManager: anything,
  /** The ids of the leaders whom the person assists. */
  lstLeader: list(int()),
  lstAssistantSameLeader: anything,
  lstSecretaryOfLeader: anything,
  leader: flag(),
  secretary: flag(),
  assistant: flag(),
  manager: flag(),
}) {
  /** Whether the person assists at least one leader. */
  get hasFlagAndList() {
    return this.assistant && this.lstLeader.length > 0
  }
}
