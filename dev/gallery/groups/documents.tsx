import { useState } from 'react'
import { DocumentListItem, DocumentTextType } from '../../../src/services/documents/DocumentListItem'
import { ProcessingStep } from '../../../src/services/documents/ProcessingStep'
import { FileModel } from '../../../src/services/files/FileModel'
import { DocumentListCard } from '../../../src/shared/documents/DocumentListCard'
import { chooseDocuments } from '../../../src/shared/documents/DocumentPickerScreen'
import { ProcessingStepCard } from '../../../src/shared/documents/ProcessingStepCard'
import { PromulgationNotice } from '../../../src/shared/documents/PromulgationNotice'
import { StepEntries } from '../../../src/ui_kit/rows/StepEntries'
import { showToast } from '../../../src/ui_kit/toasts/toasts'
import { longName, longText } from '../samples'
import type { Group } from '../table'

const notice = new DocumentListItem({
  documentId: 5001,
  title: 'Thông báo nghỉ lễ',
  signer: 'Nguyễn Thị Ánh',
  receiveDate: '2024-02-29T08:30:00.000000000',
  confirmTime: 'NA',
})
const urgent = notice.with({
  title: longText,
  signer: longName.repeat(2),
  confirmTime: '',
  textType: new DocumentTextType({ priorityId: 4 }),
  isImportantAll: 1,
  dueStatusProcess: 'Quá hạn 3 ngày',
})

const waiting = new ProcessingStep({ signatureType: 1, fullName: 'Tạ Thị Mỹ Hạnh', positionName: 'Trợ lý' })
const signed = waiting.with({
  state: 4,
  signatureType: 3,
  actionDate: '2024-03-05T14:07:00',
  textComment: longText,
  fullName: longName,
  positionName: longName,
  files: [new FileModel({ name: `${longText}.pdf`, fileSize: 2_400_000 })],
})

function TickedDocument() {
  const [isTicked, setTicked] = useState(true)
  return <DocumentListCard document={urgent} isTicked={isTicked} onTick={() => setTicked(!isTicked)} />
}

export const documents: Group = {
  DocumentListCard: {
    filled: <DocumentListCard document={notice} />,
    'unread, with everything': <DocumentListCard document={urgent} showsDeadline />,
    'to tick': <TickedDocument />,
  },
  StepEntries: {
    'one after the other, and side by side': (
      <StepEntries groups={[[waiting], [signed, waiting], [signed.with({ hasCommentHidden: true })]]}>
        {(step) => <ProcessingStepCard step={step} onOpenFile={({ name }) => showToast(name)} />}
      </StepEntries>
    ),
  },
  PromulgationNotice: {
    'long text': <PromulgationNotice opinion={longText.repeat(3)} person={longName} />,
  },
  DocumentPickerScreen: {
    filled: async () => {
      const chosen = await chooseDocuments()
      if (chosen) showToast(chosen.map(({ title }) => title).join(', '))
    },
  },
}
