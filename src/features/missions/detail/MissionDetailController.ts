import { equal } from '../../../models/equality'
import { PageRequest } from '../../../models/paging'
import type { ReceivedDocument } from '../../../services/documents/ReceivedDocument'
import type { MissionStatusOption } from '../../../services/missions/MissionCatalog'
import {
  Mission,
  type MissionActions,
  type MissionDetailTabs,
} from '../../../services/missions/MissionDetail'
import type { TaskProgressItem } from '../../../services/missions/MissionEntries'
import type { MissionFile } from '../../../services/missions/MissionFile'
import {
  type DetailTable,
  detailTables,
  MissionRepository,
} from '../../../services/missions/MissionRepository'
import type { SourceMapGroup } from '../../../services/missions/MissionSourceMap'
import type { ProgressEntry } from '../../../services/missions/ProgressEntry'
import { eventBus } from '../../../state/EventBus'
import { Loaded } from '../../../state/Loaded'
import { PagedList } from '../../../state/PagedList'
import { StateController } from '../../../state/StateController'
import { send, type Told } from '../../../ui_kit/busy/send'
import { MissionSeen } from '../MissionSeen'
import { MissionsChanged } from '../MissionsChanged'

/** Loads everything about one mission. Each mission has its own controller, so that nothing can get mixed up. */
export class MissionDetailController extends StateController<object> {
  /** People can't act on the mission before all of this has loaded. */
  readonly facts = this.own(
    new Loaded(async (signal): Promise<MissionFacts> => {
      const [{ mission }, counts, actions, { listMissionStatus: statuses }] = await Promise.all([
        this.missions.getMissionDetail(this.id, signal),
        this.missions.getCountDetail(this.id, signal),
        this.missions.getActions(this.id, signal),
        this.missions.getListFilter(signal),
      ])
      if (mission) eventBus.fire(new MissionSeen(this.id, mission))
      return { mission: mission ?? new Mission(), counts, actions, statuses }
    }),
  )
  readonly reports = this.#table(detailTables.taskProgress, (report) => report.missionProcessId)
  readonly parts = this.#table(detailTables.subTaskProgress, () => null)
  readonly instructions = this.#table(detailTables.directAssign, (instruction) => instruction.id)
  readonly combinedUnits = this.#table(detailTables.coordinateUnit, (unit) => unit.orgCombinationId)
  /** The service returns all origins at once, so there is only one page. */
  readonly origins = this.own(
    new PagedList<SourceMapGroup>({
      load: async (_page, _query, signal) => {
        const { groups } = await this.missions.getSourceMap(this.id, signal)
        const total = groups.reduce((sum, { texts, files }) => sum + texts.length + files.length, 0)
        return { rows: groups, total, hasMore: false }
      },
      idOf: ({ title }) => title,
    }),
  )
  readonly files = this.own(new Loaded((signal) => this.missions.getFilesAndReferences(this.id, signal)))

  /** The reports that the person has opened, by id, with the content that the person saw. */
  readonly #openedReports = new Map<number, ProgressEntry>()

  constructor(
    readonly id: number,
    readonly missions = new MissionRepository(),
  ) {
    super({})
    this.own(eventBus.on(MissionsChanged, ({ missionId }) => missionId === id && this.reloadRequested()))
  }

  /** Reloads everything that was loaded before. Returns true if `facts` could be loaded. */
  reloadRequested() {
    const { reports, parts, instructions, combinedUnits, origins, files } = this
    for (const list of [reports, parts, instructions, combinedUnits, origins]) void list.reload()
    if (files.state.status !== 'initial') void files.load()
    return this.facts.load()
  }

  /** Sends an action on the mission. `told.about` names the report or instruction that the action concerns, if any. */
  async act(request: unknown, call: () => Promise<unknown>, told: Omit<Told<unknown>, 'changed'>) {
    const name = `${this.id} - ${this.facts.state.value?.mission.missionName ?? ''}`
    return send([this.id, request], call, {
      ...told,
      changed: () => eventBus.fire(new MissionsChanged(this.id)),
      about: told.about ? `${told.about}\n${name}` : name,
    })
  }

  async openReport(reportId: number, signal: AbortSignal) {
    const entry = await this.missions.getProgressDetail(reportId, signal)
    this.#openedReports.set(reportId, entry)
    return entry
  }

  /** Loads the newest report, which is the one that leaders judge. */
  async findNewestReport(): Promise<NewestReport> {
    const page = await this.missions.getDetailTable(detailTables.taskProgress, this.id, new PageRequest())
    const [row] = page.rows
    if (!row) throw new Error(`Mission ${this.id} has no report`)
    const id = row.missionProcessId ?? 0
    return { id, row, entry: await this.missions.getProgressDetail(id) }
  }

  /**
   * Whether the person has read the newest report in its present form. People who have opened reports must have opened
   * this one, because it may be newer. For others it is enough that its row in the list and the values in the form are
   * unchanged.
   */
  isRead({ id, row, entry }: NewestReport, known: KnownReport) {
    if (this.#openedReports.size > 0) return saysTheSame(this.#openedReports.get(id), entry)
    return saysTheSame(known.row, row) && saysTheSame(known.entry, entry)
  }

  #table<Row>(table: DetailTable<Row>, idOf: (row: Row) => number | null) {
    return this.own(
      new PagedList<Row>({
        load: (page, _query, signal) => this.missions.getDetailTable(table, this.id, page, signal),
        idOf,
      }),
    )
  }
}

function saysTheSame<Report extends TaskProgressItem | ProgressEntry>(
  one: Report | undefined,
  other: Report,
) {
  return one !== undefined && equal(saidIn(one), saidIn(other))
}

/**
 * Returns the content of a report, without what can change afterwards: its creator, the verdicts of units and the paths
 * of files.
 */
const saidIn = (report: TaskProgressItem | ProgressEntry) =>
  Object.entries(report)
    .filter(([field]) => field !== 'creator' && !verdictField.test(field))
    .map(([_, said]) => (Array.isArray(said) ? said.map(namesOf) : said))

/** Matches the fields of verdicts, such as "statusApprovedOrgPerform" and "commentOrgAssign". */
const verdictField = /Org(Perform|Assign)/

const namesOf = ({ fileAttachmentId, fileName, documentId }: Partial<MissionFile & ReceivedDocument>) => [
  fileAttachmentId,
  fileName,
  documentId,
]

interface KnownReport {
  readonly row: TaskProgressItem | undefined
  readonly entry: ProgressEntry
}

export interface NewestReport {
  readonly id: number
  /** The report's row in the list: what people have read if they haven't opened the report. */
  readonly row: TaskProgressItem
  readonly entry: ProgressEntry
}

export interface MissionFacts {
  readonly mission: Mission
  readonly counts: MissionDetailTabs
  readonly actions: MissionActions
  readonly statuses: readonly MissionStatusOption[]
}
