import { useEffect, useState } from 'react'
import { userCertificates } from '../../../services/certificates/RemoteCaRepository'
import type { UserCertModel } from '../../../services/certificates/UserCaCertificates'
import { Authority } from '../../../shared/certificates/Authority'
import { cloudDevice } from '../../../shared/certificates/cloudDevice'
import { useControllerState } from '../../../state/hooks'
import { LoadedView } from '../../../ui_kit/lists/LoadedView'
import { removeCloudDevice } from '../cloud/cloudDeviceFlow'
import { devicesOf, intrustDevices } from '../intrustDevices'
import type { CertificateSettingsController } from './CertificateSettingsController'
import { RegisteredDeviceList } from './RegisteredDeviceList'

/** Lists the devices for a certificate. Certificates of the bank's own authority need none. */
export function DevicesOfCertificate({ certificate, settings }: DevicesProps) {
  const { tab } = useControllerState(settings)
  if (tab === Authority.intrust) return <IntrustDevices certificate={certificate} settings={settings} />
  return certificate.isOfCloud ? <CloudDevices /> : null
}

interface DevicesProps {
  certificate: UserCertModel
  settings: CertificateSettingsController
}

function IntrustDevices({ certificate, settings }: DevicesProps) {
  const [loaded] = useState(intrustDevices)
  useEffect(() => void loaded.show(), [loaded])
  return (
    <LoadedView loaded={loaded}>
      {(groups) => (
        <RegisteredDeviceList
          devices={devicesOf(groups, certificate).map((device) => ({
            id: device.id,
            name: device.deviceName,
            createdAt: device.createDate,
            isCurrent: device.isCurrentDevice,
            isInactive: device.isInactive,
          }))}
          onDelete={({ id, name }) => id !== null && settings.deviceDeleted({ id, name })}
        />
      )}
    </LoadedView>
  )
}

/** Lists the devices at Viettel Cloud CA. To remove one, people need a one-time password. */
function CloudDevices() {
  const { value: all } = useControllerState(userCertificates())
  const [loaded] = useState(cloudDevice)
  useEffect(() => void loaded.show(), [loaded])
  const { value: here } = useControllerState(loaded)
  const devices = all?.cloudCaSummary.devices ?? []
  return (
    <RegisteredDeviceList
      devices={devices.map((device) => ({
        id: device.id,
        name: device.deviceName,
        createdAt: device.createdDate,
        isCurrent: device.isCurrentDevice,
        isInactive: device.isInactive,
        isInvalid: here?.state === 'registedButNotActive' && device.equals(here.registration),
      }))}
      onDelete={({ id }) => {
        const device = devices.find((each) => each.id === id)
        if (device) void removeCloudDevice(device)
      }}
    />
  )
}
