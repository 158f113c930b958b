import { formatDateText } from '../../../models/dates'
import type { SealInfo } from '../../../services/certificates/SealInfo'
import { FactList } from '../../../ui_kit/rows/FactList'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import { sealStatuses, sealStatusName } from '../sealStatuses'
import styles from './InfoCard.module.css'
import { RegisteredDeviceList } from './RegisteredDeviceList'

export function SealCard({ seal }: { seal: SealInfo }) {
  const t = useTexts()
  const { certName, certSerial, taxCode, managerName, certValidFrom, certValidTo, status, devices } = seal
  const statusName = sealStatusName(status)
  return (
    <article className={styles.card} aria-label={certName}>
      {statusName && (
        <span className={styles.badge} data-quiet={status !== sealStatuses.inUse || undefined}>
          {statusName}
        </span>
      )}
      <FactList
        areShort
        facts={[
          { label: 'seal_name', value: <h3>{certName.toUpperCase()}</h3> },
          { label: 'seal_serial', value: <span className={styles.serial}>{certSerial}</span> },
          { label: 'tax_code', value: taxCode },
          { label: 'legal_representative', value: managerName },
          {
            label: 'seal_valid',
            value: [certValidFrom, certValidTo]
              .map((day) => formatDateText('dd/MM/yyyy', day))
              .join(` ${t('valid_to')} `),
          },
          { label: 'seal_issued_by', value: 'Viettel Cloud CA' },
        ]}
      />
      {devices.length > 0 && (
        <RegisteredDeviceList
          devices={devices.map(({ sealDeviceId, deviceName, createDate, isCurrentDevice }) => ({
            id: sealDeviceId,
            name: deviceName,
            createdAt: createDate,
            isCurrent: isCurrentDevice,
          }))}
        />
      )}
    </article>
  )
}
