import { Armchair, Building2, MapPin } from 'lucide-react'
import { useState } from 'react'
import type { MeetingRoom, RoomFeature } from '../../../services/meetings/MeetingRoom'
import { type Fact, FactList } from '../../../ui_kit/rows/FactList'
import { Disclosure } from '../../../ui_kit/sections/Disclosure'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import styles from './RoomDetailPanel.module.css'

/** The name of a room. A tap opens its details. */
export function RoomDetailPanel({ room }: { room: MeetingRoom }) {
  const t = useTexts()
  const [isOpen, setOpen] = useState(false)
  const facts: readonly Fact[] = [
    {
      label: 'scale',
      icon: Armchair,
      value: room.scale === null ? 'N/A' : `${room.scale} ${t('slot')}`,
    },
    { label: 'location', icon: MapPin, value: room.location ?? 'N/A' },
    { label: 'floor', icon: Building2, value: room.floor ?? 0 },
    { label: 'description', value: room.description ?? 'N/A' },
    featuresOf('equipment', room.equipment),
    featuresOf('services', room.services),
  ]
  return (
    <section className={styles.room}>
      <Disclosure
        header={
          <div className={styles.header}>
            <h2>
              {room.name ?? 'N/A'} <span>{room.code}</span>
            </h2>
            <p>
              {t('belonging_to_the_unit')} {room.sysOrgName ?? 'N/A'}
            </p>
          </div>
        }
        isOpen={isOpen}
        onToggle={setOpen}
      >
        <div className={styles.facts}>
          <FactList areShort facts={facts} />
        </div>
      </Disclosure>
    </section>
  )
}

const featuresOf = (
  label: 'equipment' | 'services',
  features: readonly (RoomFeature | null)[] | null,
): Fact => ({
  label,
  when: Boolean(features?.length),
  value: (
    <ul className={styles.features}>
      {features?.map((feature) => (
        <li key={feature?.sysCatId}>{feature?.name}</li>
      ))}
    </ul>
  ),
})
