import { formatDateText } from '../../../models/dates'
import type { DocumentDetail } from '../../../services/documents/DocumentDetail'
import { DocumentRepository, type ReferredDocument } from '../../../services/documents/DocumentRepository'
import type { DetailFileAttach } from '../../../services/files/DetailFileAttach'
import { openAttachedFile } from '../../../shared/files/openAttachedFile'
import { useController } from '../../../state/hooks'
import { Loaded } from '../../../state/Loaded'
import { openPageOrDialog } from '../../../ui_kit/dialogs/openPageOrDialog'
import { BadgedFileList } from '../../../ui_kit/files/BadgedFileList'
import { LoadedView } from '../../../ui_kit/lists/LoadedView'
import { type Fact, FactList } from '../../../ui_kit/rows/FactList'
import type { TextKey } from '../../../ui_kit/texts/keys'
import { translate, useTexts } from '../../../ui_kit/texts/LanguageController'
import styles from './BaseDocument.module.css'
import { ReadableDocument } from './ReadableDocument'
import { mainFileOf } from './rules'

/** Shows a document that the person may read only because another document refers to it. */
export const showBaseDocument = (document: ReferredDocument) =>
  openPageOrDialog(translate('info_document'), () => <BaseDocument document={document} />, {
    width: '60%',
    height: '70%',
  })

function BaseDocument({ document }: { document: ReferredDocument }) {
  const t = useTexts()
  const info = useController(
    () => new Loaded<DocumentDetail>((signal) => new DocumentRepository().getDetailInfoRef(document, signal)),
    (info) => info.load(),
  )
  const files = useController(
    () =>
      new Loaded<DetailFileAttach>((signal) => new DocumentRepository().getDetailFilesRef(document, signal)),
    (files) => files.load(),
  )
  return (
    <div className={styles.content}>
      <ReadableDocument info={info}>
        <LoadedView loaded={info}>
          {(detail) => <FactList facts={factsOfBase(detail, document.documentId)} />}
        </LoadedView>
        <hr className={styles.line} />
        <section className={styles.files}>
          <h2>{t('list_file')}</h2>
          <LoadedView loaded={files}>
            {(attachments) => <FileGroups attachments={attachments} ending={files.ending} />}
          </LoadedView>
        </section>
      </ReadableDocument>
    </div>
  )
}

function factsOfBase(detail: DocumentDetail, documentId: number): readonly Fact[] {
  const { isArrive, receiveDate } = detail
  return [
    { label: 'description_key', value: detail.title },
    { label: 'document_id', value: documentId },
    { label: 'document_type', value: <Origin isArrive={isArrive} /> },
    { label: 'date_issued', value: formatDateText('dd/MM/yyyy', detail.promulgateDate) },
    { label: 'signer', value: detail.signer },
    { label: 'number_of_text_symbols', value: detail.code },
    { label: 'registerNumber', value: detail.registerNumber },
    {
      label: 'received_time',
      value: formatDateText('dd/MM/yyyy', receiveDate),
      when: receiveDate !== '',
    },
    { label: 'send_location', value: detail.builtGroupInfo.pathName },
  ]
}

function Origin({ isArrive }: { isArrive: number }) {
  const t = useTexts()
  const origin = origins[isArrive]
  return origin && t(origin)
}

const origins: readonly (TextKey | undefined)[] = ['send', 'receiver', 'public_document']

function FileGroups({ attachments, ending }: { attachments: DetailFileAttach; ending: AbortSignal }) {
  const t = useTexts()
  const groups = [
    { title: 'file_main', files: mainFileOf(attachments) },
    { title: 'file_attach_menu', files: attachments.textOtherAttachment },
    { title: 'file_template', files: attachments.textAttachment },
  ] as const
  return groups.map(({ title, files }) => (
    <section key={title}>
      <h3>{t(title)}</h3>
      {files.length === 0 && <p>{t('no_data')}</p>}
      <BadgedFileList files={files} onTap={(file) => openAttachedFile(file, { ending, attachments })} />
    </section>
  ))
}
