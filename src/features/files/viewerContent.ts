import { tryParseDateTime } from '../../models/dates'
import type { DigitalSignInfoModel } from '../../services/sign/SignInfoModel'
import { attachmentGroups, type FileGroup, groupOf } from '../../shared/files/fileGroups'
import type { FileOptions } from '../../shared/files/openAttachedFile'
import type { TextKey } from '../../ui_kit/texts/keys'

/**
 * Returns the files that people can open in the viewer, in groups. For a meeting record, a mission or a question for an
 * opinion, there is only one group. Otherwise there are the attachments and the files of comments.
 */
export function viewerGroups(options: Content, t: (key: TextKey) => string): readonly ViewerGroup[] {
  const { attachments, isOpinionFile, opinionFiles = [] } = options
  const named = (groups: readonly FileGroup[]) =>
    groups.map(({ title, ...group }) => ({ ...group, heading: t(title) }))
  if (attachments?.fileMeetingRecord.length) {
    return named(groupOf('file_meeting_record', attachments.fileMeetingRecord))
  }
  if (attachments?.fileTask.length) return named(groupOf('file_attach', attachments.fileTask))
  if (isOpinionFile) {
    return [{ heading: 'File xin ý kiến', count: opinionFiles.length, files: opinionFiles, documents: [] }]
  }
  return named([
    ...(attachments ? attachmentGroups(attachments) : []),
    ...groupOf(
      'file_comment',
      opinionSteps(options)?.flatMap(({ files }) => files),
    ),
  ])
}

type Content = Omit<FileOptions, 'ending'>

export interface ViewerGroup extends Omit<FileGroup, 'title'> {
  readonly heading: string
}

/** Returns the signers' steps with their comments, the latest first. Null if the viewer has no list of comments. */
export function opinionSteps({ signInfo, isOpinionFile }: Content): readonly DigitalSignInfoModel[] | null {
  if (!signInfo || isOpinionFile) return null
  const { approvalSign, approval, flashesSign, assistantComment } = signInfo
  const steps = [...approvalSign, ...approval, ...flashesSign, ...assistantComment]
  // A review is in two of these lists, but is shown only once.
  return [...new Map(steps.map((step) => [step.textProcessId || step, step])).values()]
    .filter(({ state }) => state === 2 || state === 4)
    .sort((one, other) => timeOf(other) - timeOf(one))
}

/** A date that can't be read counts as the earliest. */
const timeOf = ({ actionDate }: DigitalSignInfoModel) => tryParseDateTime(actionDate)?.getTime() ?? 0

/** Returns the signer's comment, unless others may not read it. */
export function commentText(
  { textComment, hasCommentHidden }: DigitalSignInfoModel,
  t: (key: TextKey) => string,
) {
  return hasCommentHidden ? t('comment_hidden') : textComment || t('data_empty')
}
