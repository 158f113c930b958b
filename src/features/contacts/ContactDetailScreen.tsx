import { QRCodeSVG } from 'qrcode.react'
import { callNumber, writeMail, writeMessage } from '../../platform/links'
import { FileRepository } from '../../services/files/FileRepository'
import type { UserImageModel } from '../../services/files/UserImageModel'
import type { StaffContact } from '../../services/people/StaffContact'
import { ContactButton } from '../../shared/contact/ContactButton'
import { PersonPicture } from '../../shared/people/PersonPicture'
import { Portrait } from '../../shared/people/Portrait'
import { useController, useControllerState } from '../../state/hooks'
import { Loaded } from '../../state/Loaded'
import { DetailPage } from '../../ui_kit/dialogs/DetailPage'
import { usePageShown } from '../../ui_kit/navigator/usePageShown'
import { type Fact, FactList } from '../../ui_kit/rows/FactList'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import { askToAddContact } from './askToAddContact'
import styles from './ContactDetailScreen.module.css'
import { buildVcard, fitsCode } from './contactTexts'

/** The details of a colleague: a page on phones, beside the directory on tablets. */
export function ContactDetailScreen({ contact }: { contact: StaffContact }) {
  const t = useTexts()
  return (
    <DetailPage title={t('detail_contact')}>
      <ContactDetailCard contact={contact} />
    </DetailPage>
  )
}

/** Shows a colleague and the ways to reach them. The picture loads separately. */
function ContactDetailCard({ contact }: { contact: StaffContact }) {
  const t = useTexts()
  const { fullName, position, staffId } = contact
  const vcard = buildVcard(contact)
  const picture = useController(
    () => pictureOf(staffId),
    (picture) => picture.load(),
  )
  usePageShown(() => picture.load())
  const { value } = useControllerState(picture)
  return (
    <div className={styles.card}>
      <div className={styles.person}>
        <Portrait picture={value?.imageData} size={120}>
          <PersonPicture person={contact} size={120} />
        </Portrait>
        <div>
          <h2>{fullName}</h2>
          <p>{position}</p>
        </div>
        {fitsCode(vcard) && (
          <QRCodeSVG
            className={styles.code}
            value={vcard}
            title={`${t('qr_code')} ${fullName}`}
            bgColor="transparent"
          />
        )}
      </div>
      <FactList areLarge facts={factsOf(contact)} />
    </div>
  )
}

/** Loads the person's picture. If the service doesn't return it, the present picture stays. */
function pictureOf(staffId: number) {
  const picture: Loaded<UserImageModel | null> = new Loaded(async () => {
    const pictures = await new FileRepository().findProfileImages([staffId])
    return pictures.find(({ userId }) => userId === staffId) ?? picture.state.value
  })
  return picture
}

function factsOf(contact: StaffContact): readonly Fact[] {
  const { mobile, workPhone, email, birthDay, sex, groupName } = contact
  return [
    {
      label: 'phone_number',
      when: mobile !== '',
      value: (
        <span className={styles.reach}>
          <span>{mobile}</span>
          <ContactButton way="add" onTap={() => askToAddContact(contact)} />
          <ContactButton way="message" onTap={() => writeMessage(mobile)} />
          <ContactButton way="call" onTap={() => callNumber(mobile)} />
        </span>
      ),
    },
    { label: 'home_phone', when: workPhone !== '', value: workPhone },
    {
      label: 'email',
      when: email !== '',
      value: (
        <span className={styles.reach}>
          <span>{email}</span>
          <ContactButton way="mail" onTap={() => writeMail(email)} />
        </span>
      ),
    },
    { label: 'birth_day', when: birthDay !== '', value: birthDay },
    { label: 'gender', value: sex === 1 ? 'Nam' : 'Nữ' },
    { label: 'unit', when: groupName !== '', value: groupName },
  ]
}
