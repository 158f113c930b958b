import { Smartphone, Trash2, TriangleAlert } from 'lucide-react'
import { useState } from 'react'
import { formatDateText } from '../../../models/dates'
import { IconButton } from '../../../ui_kit/buttons/IconButton'
import { askConfirmation } from '../../../ui_kit/dialogs/ConfirmDialog'
import { PictureMessage } from '../../../ui_kit/dialogs/PictureMessage'
import { Disclosure } from '../../../ui_kit/sections/Disclosure'
import { translate, useTexts } from '../../../ui_kit/texts/LanguageController'
import styles from './RegisteredDeviceList.module.css'

/** The devices that use a certificate or a seal. */
export function RegisteredDeviceList({ devices, onDelete }: RegisteredDeviceListProps) {
  const t = useTexts()
  const [isOpen, setOpen] = useState(true)
  const remove = async (device: ShownDevice) => {
    if (await askToDelete(device.name)) onDelete?.(device)
  }
  return (
    <section className={styles.devices}>
      <Disclosure
        header={
          <h4>
            {t('registed_device_list')} <span>({devices.length})</span>
          </h4>
        }
        isOpen={isOpen}
        isEmpty={devices.length === 0}
        onToggle={setOpen}
      >
        <ul>
          {devices.map((device, index) => (
            <li key={device.id ?? index}>
              <Smartphone size={24} aria-hidden />
              <div>
                {device.name}
                <small>{formatDateText('dd/MM/yyyy', device.createdAt)}</small>
                {(device.isCurrent || device.isInactive) && (
                  <em data-inactive={device.isInactive || undefined}>
                    {t('current_device')} {device.isInactive && t('device_lapsed')}
                  </em>
                )}
                {device.isInvalid && <em data-inactive>{t('device_invalid')}</em>}
              </div>
              {onDelete && device.id !== null && (
                <IconButton
                  icon={Trash2}
                  label={`${t('delete_device')} ${device.name}`}
                  onClick={() => remove(device)}
                />
              )}
            </li>
          ))}
        </ul>
      </Disclosure>
    </section>
  )
}

const askToDelete = (name: string) =>
  askConfirmation({
    title: translate('delete_register_device'),
    message: (
      <PictureMessage icon={TriangleAlert}>
        {translate('confirm_delete_device')} {name}?
      </PictureMessage>
    ),
    cancelLabel: translate('escape'),
    confirmLabel: translate('delete_device'),
  })

interface RegisteredDeviceListProps {
  devices: readonly ShownDevice[]
  /** If this is missing, devices can't be deleted here. */
  onDelete?: ((device: ShownDevice) => unknown) | undefined
}

interface ShownDevice {
  readonly id: number | null
  readonly name: string
  /** A date such as "2024-03-05". A time may follow. */
  readonly createdAt: string
  readonly isCurrent: boolean
  /** Whether this is an older registration of this device. */
  readonly isInactive?: boolean
  /** Whether the authority wants the device to be verified again. */
  readonly isInvalid?: boolean
}
