import { FileText, Inbox } from 'lucide-react'
import { useState } from 'react'
import { UserCertModel } from '../../../src/services/certificates/UserCaCertificates'
import { CertificateCard } from '../../../src/shared/certificates/CertificateCard'
import { CardFrame } from '../../../src/ui_kit/cards/CardFrame'
import { CountTile } from '../../../src/ui_kit/cards/CountTile'
import { SegmentSwitch } from '../../../src/ui_kit/cards/SegmentSwitch'
import { showToast } from '../../../src/ui_kit/toasts/toasts'
import { longName, longText } from '../samples'
import type { Group } from '../table'

const open = () => showToast('Mở danh sách')

const certificate = new UserCertModel({
  certificateNumber: '5401010F3A77C2',
  validFrom: '2024-01-15',
  validTo: '2027-01-14',
  supplier: 'Orsa CA',
  issuedTo: 'Nguyễn Thu Hà',
})

export const cards: Group = {
  CardFrame: {
    'with a switch': (
      <CardFrame title="Văn bản cần xử lý" aside={<Period />}>
        <CountTile label="Chờ ký" count={12} onOpen={open} />
      </CardFrame>
    ),
    'very long text': <CardFrame title={longText}>{longText}</CardFrame>,
  },
  SegmentSwitch: {
    filled: <Period />,
  },
  CountTile: {
    plain: <CountTile icon={FileText} label="Văn bản đến" count={4} onOpen={open} />,
    'only to be read': <CountTile label="Đã ký" count={128} />,
    coloured: (
      <div style={{ display: 'flex', gap: 8 }}>
        <CountTile look="brand" icon={Inbox} label="Chờ xử lý" note="Hôm nay" count={7} onOpen={open} />
        <CountTile look="orange" label="Sắp đến hạn" count={1200} onOpen={open} />
      </div>
    ),
    'very long text': <CountTile look="sky" label={longText} count={0} onOpen={open} />,
  },
  CertificateCard: {
    filled: <CertificateCard certificate={certificate} />,
    'of the cloud, very long text': (
      <CertificateCard
        certificate={certificate.with({
          simType: 'Viettel Cloud CA',
          issuedTo: longName,
          supplier: longText,
        })}
      />
    ),
  },
}

function Period() {
  const [period, setPeriod] = useState(0)
  const options = ['Tuần', 'Tháng'].map((label, value) => ({ value, label }))
  return (
    <SegmentSwitch label="Thời gian" options={options} value={period} onChange={(next) => setPeriod(next)} />
  )
}
