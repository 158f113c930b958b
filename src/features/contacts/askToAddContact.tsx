import { BookUser } from 'lucide-react'
import type { StaffContact } from '../../services/people/StaffContact'
import { useController } from '../../state/hooks'
import { ConfirmDialog } from '../../ui_kit/dialogs/ConfirmDialog'
import { PictureMessage } from '../../ui_kit/dialogs/PictureMessage'
import { navigation } from '../../ui_kit/navigator/NavigationService'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import { AddContactController } from './AddContactController'

/** Asks whether to add the colleague to the address book. The question stays open until that succeeds. */
export const askToAddContact = (contact: StaffContact) =>
  navigation.show((close) => <AddContactConfirmDialog contact={contact} onAdded={close} />)

function AddContactConfirmDialog({ contact, onAdded }: { contact: StaffContact; onAdded(): void }) {
  const t = useTexts()
  const adding = useController(() => new AddContactController(contact))
  const add = async () => {
    if (await adding.addRequested()) onAdded()
  }
  return (
    <ConfirmDialog title={t('add_contact')} cancelLabel={t('escape')} confirmLabel={t('add')} onConfirm={add}>
      <PictureMessage icon={BookUser}>
        <span>
          Đ/c chắc chắn muốn thêm thông tin <b>{contact.fullName}</b> vào danh bạ ?
        </span>
      </PictureMessage>
    </ConfirmDialog>
  )
}
