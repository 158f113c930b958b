import { formatDateText } from '../../models/dates'
import { formatSizeInMb } from '../../models/fileNames'
import type { UserInfo } from '../../models/UserInfo'
import type { CouncilRecordInfo, MeetingRecordFile } from '../../services/council/CouncilRecord'
import { CouncilRepository } from '../../services/council/CouncilRepository'
import { DetailFileAttach } from '../../services/files/DetailFileAttach'
import { openAttachedFile } from '../../shared/files/openAttachedFile'
import { PersonPicture } from '../../shared/people/PersonPicture'
import { useController } from '../../state/hooks'
import { Loaded } from '../../state/Loaded'
import { DetailPage } from '../../ui_kit/dialogs/DetailPage'
import { FileTile } from '../../ui_kit/files/FileTile'
import { LoadedView } from '../../ui_kit/lists/LoadedView'
import type { ScreenProps } from '../../ui_kit/navigator/routes'
import { usePageShown } from '../../ui_kit/navigator/usePageShown'
import { type Fact, FactList } from '../../ui_kit/rows/FactList'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import styles from './CouncilRecordDetailView.module.css'

/** The record of a council meeting, with its people and files. */
export function CouncilRecordDetailView({ args: { id } }: ScreenProps<'/councilRecord'>) {
  const t = useTexts()
  const record = useController(
    () => new CouncilRecordDetailController(id),
    (record) => record.load(),
  )
  usePageShown(() => record.load())
  return (
    <DetailPage title={t('meeting_record')}>
      <div className={styles.content}>
        <LoadedView isPage loaded={record}>
          {({ info, files }) => (
            <>
              <h2>
                <span>{info.code}</span> {info.name}
              </h2>
              <FactList areShort facts={factsOf(info)} />
              <h2>
                {t('list_file')} <small>({files.length})</small>
              </h2>
              <Files files={files} ending={record.ending} />
            </>
          )}
        </LoadedView>
      </div>
    </DetailPage>
  )
}

class CouncilRecordDetailController extends Loaded<{
  info: CouncilRecordInfo
  files: readonly MeetingRecordFile[]
}> {
  constructor(id: number, repository = new CouncilRepository()) {
    super(async (signal) => {
      const [info, files] = await Promise.all([
        repository.getRecordInfo(id, signal),
        repository.getRecordFiles(id, signal),
      ])
      return { info, files }
    })
  }
}

const factsOf = (info: CouncilRecordInfo): readonly Fact[] => [
  { label: 'content', value: info.content },
  { label: 'council_committees', value: info.committeeCouncil?.name },
  { label: 'create_date', value: formatDateText('dd/MM/yyyy', info.createDate) },
  { label: 'meeting_date', value: formatDateText('dd/MM/yyyy', info.meetingDate) },
  { label: 'preside', value: info.emcee && <Chair person={info.emcee} /> },
  {
    label: 'role_secretary',
    value: <People people={info.secretaries} />,
    when: info.secretaries.length > 0,
  },
  {
    label: 'participants_meeting_record',
    value: <People people={info.participants} />,
    when: info.participants.length > 0,
  },
]

function Chair({ person }: { person: UserInfo }) {
  const { fullName, gender, mobilePhone, email } = person
  return (
    <span className={styles.chair}>
      <PersonPicture person={{ sex: gender }} size={24} />
      <span>
        {fullName}
        <br />({[mobilePhone, email].filter(Boolean).join(' - ')})
      </span>
    </span>
  )
}

const People = ({ people }: { people: readonly UserInfo[] }) => (
  <ul className={styles.people}>
    {people.map((person) => (
      <li key={person.employeeId}>
        <PersonPicture person={{ sex: person.gender }} size={24} />
        {person.fullName}
      </li>
    ))}
  </ul>
)

function Files({ files, ending }: { files: readonly MeetingRecordFile[]; ending: AbortSignal }) {
  const models = files.map((file) => file.toFileModel())
  const attachments = new DetailFileAttach({ fileMeetingRecord: models })
  return models.map((file) => (
    <FileTile
      key={file.id}
      name={file.name}
      detail={file.fileSize ? formatSizeInMb(file.fileSize) : ''}
      onTap={() => void openAttachedFile(file, { ending, attachments, origin: 'meetingRecord' })}
    />
  ))
}
