import { type AddressBookEntry, addressBook } from '../../platform/addressBook'
import { Logger } from '../../platform/Logger'
import { sessionFiles } from '../../services/files/sessionFiles'
import type { StaffContact } from '../../services/people/StaffContact'
import { StateController } from '../../state/StateController'
import { translate } from '../../ui_kit/texts/LanguageController'
import { showStatusToast } from '../../ui_kit/toasts/toasts'
import { contactFile } from './contactTexts'

/** Adds a colleague to the address book of the device. */
export class AddContactController extends StateController<object> {
  constructor(private readonly contact: StaffContact) {
    super({})
  }

  /** Returns true if the contact was added, or saved in a file that the device can import. */
  addRequested = this.single(async () => {
    const { fullName, groupName, email, mobile } = this.contact
    const entry = { name: fullName, company: groupName, email, mobile }
    try {
      const book = await addressBook()
      if (!book) saveContactFile(entry)
      else if (await book.requestPermission()) await book.add(entry)
      else throw new Error('The person keeps the address book closed')
      showStatusToast('success', translate(book ? 'add_contact_success' : 'contact_file_saved'))
      return true
    } catch (error) {
      Logger.info('AddContactController', error)
      showStatusToast('error', translate('add_contact_failed'))
      return false
    }
  })
}

function saveContactFile(entry: AddressBookEntry) {
  const path = `contacts/${entry.name}.vcf`
  sessionFiles().put(path, new Blob([contactFile(entry)]))
  sessionFiles().openFileExternally(path)
}
