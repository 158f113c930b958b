import { type PageRequest, pageOf } from '../../models/paging'
import { parseInOrder } from '../../models/parseInOrder'
import type { RecordType } from '../../models/record'
import { UserInfo } from '../../models/UserInfo'
import { ApiClient } from '../../network/ApiClient'
import type { ServicePath } from '../../network/servicePaths'
import { registry } from '../../state/ServiceRegistry'
import { MissionCatalog } from './MissionCatalog'
import { MissionCreateCatalog } from './MissionCreateCatalog'
import type { MissionCreateRequest } from './MissionCreateRequest'
import { MissionActions, MissionDetail, MissionDetailTabs } from './MissionDetail'
import { CombinedUnit, DirectAssignment, SubTaskProgressItem, TaskProgressItem } from './MissionEntries'
import { MissionFilesAndReferences } from './MissionFile'
import { MissionListItem } from './MissionListItem'
import { type MissionSearch, missionSearchBody } from './MissionSearch'
import { MissionSourceMap } from './MissionSourceMap'
import { ProgressEntry, type ProgressReport, UpdateProgressCatalog } from './ProgressEntry'

export class MissionRepository {
  constructor(private readonly client = registry.get(ApiClient)) {}

  async getListFilter(signal?: AbortSignal) {
    return MissionCatalog.fromJson(await this.#askCatalog('mission/v1.0/list-mission/filter', signal))
  }

  async listMissions({ page, size }: PageRequest, search: MissionSearch, signal?: AbortSignal) {
    const options = { query: { page, size }, signal }
    const body = missionSearchBody(search)
    return pageOf(MissionListItem, await this.client.ask('mission/v1.0/list-mission', body, options))
  }

  async getMissionDetail(missionId: number, signal?: AbortSignal) {
    return MissionDetail.fromJson(
      await this.client.ask('mission/v1.0/mission-detail', { missionId }, { signal }),
    )
  }

  async getCountDetail(missionId: number, signal?: AbortSignal) {
    return MissionDetailTabs.fromJson(
      await this.client.ask('mission/v1.0/count-detail', { missionId }, { signal }),
    )
  }

  async getActions(missionId: number, signal?: AbortSignal) {
    return MissionActions.fromJson(
      await this.client.ask('mission/v1.0/get-action', { missionId }, { signal }),
    )
  }

  async getSourceMap(missionId: number, signal?: AbortSignal) {
    return MissionSourceMap.fromJson(
      await this.client.ask('mission/v1.0/source-map-mission', { missionId }, { signal }),
    )
  }

  async getFilesAndReferences(missionId: number, signal?: AbortSignal) {
    return MissionFilesAndReferences.fromJson(
      await this.client.ask('mission/v1.0/file-and-references', { missionId }, { signal }),
    )
  }

  /** Loads a page of one of the mission's lists: `getDetailTable(detailTables.taskProgress, 7, page)` */
  async getDetailTable<Row>(
    { path, row }: DetailTable<Row>,
    missionId: number,
    { page, size }: PageRequest,
    signal?: AbortSignal,
  ) {
    return pageOf(row, await this.client.ask(path, { missionId }, { query: { page, size }, signal }))
  }

  async getProgressDetail(missionProcessId: number, signal?: AbortSignal) {
    return ProgressEntry.fromJson(
      await this.client.ask('mission/v1.0/mission-process/detail', { missionProcessId }, { signal }),
    )
  }

  async getUpdateProgressFilter(signal?: AbortSignal) {
    return UpdateProgressCatalog.fromJson(
      await this.#askCatalog('mission/v1.0/update-progress/filter', signal),
    )
  }

  updateProgress(report: ProgressReport) {
    return this.client.ask('mission/v1.0/update-progress', report)
  }

  /** Approves or refuses the newest report. `newDeadline` is written by `dayText`. */
  approveProgress(missionId: number, decision: ProgressDecision) {
    const { evaluate, status, newDeadline } = decision
    return this.client.ask('mission/v1.0/approval-progress', { missionId, evaluate, status, newDeadline })
  }

  /** Tells the performers what to do. `id` is an earlier instruction to replace, or null. */
  assignDirect(missionId: number, content: string, id: number | null) {
    return this.client.ask('mission/v1.0/leader-assignment', { missionId, content, id })
  }

  async getCreateFilter(signal?: AbortSignal) {
    return MissionCreateCatalog.fromJson(await this.#askCatalog('mission/v1.0/create-mission/filter', signal))
  }

  /** Returns the people who may assign missions for a unit. */
  async getManagers(unitId: number, signal?: AbortSignal) {
    const body = { sysOrgIds: [unitId], sysRoleIds: managingRoles }
    return UserInfo.listFromJson(await this.client.ask('user/v1.0/managers-v1', body, { signal }))
  }

  createMission(request: MissionCreateRequest) {
    return this.client.ask('mission/v1.0/create-mission', request)
  }

  #askCatalog(path: ServicePath, signal?: AbortSignal) {
    return this.client.ask(path, '""', { parse: parseInOrder, signal })
  }
}

export interface ProgressDecision {
  readonly evaluate: string
  /** Whether the report is approved. */
  readonly status: boolean
  readonly newDeadline: string | null
}

/** The lists of a mission that load page by page. */
export const detailTables = {
  taskProgress: { path: 'mission/v1.0/mission-progress-detail', row: TaskProgressItem },
  subTaskProgress: { path: 'mission/v1.0/list-mission-child', row: SubTaskProgressItem },
  coordinateUnit: { path: 'mission/v1.0/org-combination', row: CombinedUnit },
  directAssign: { path: 'mission/v1.0/leader-assignment/detail', row: DirectAssignment },
} as const

export interface DetailTable<Row> {
  readonly path: ServicePath
  readonly row: RecordType<Row>
}

/** The ids of the roles for leaders and heads of units. */
const managingRoles = [336952, 336953]
