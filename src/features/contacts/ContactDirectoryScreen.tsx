import type { StaffContact } from '../../services/people/StaffContact'
import { chooseUnits } from '../../shared/units/OrganizationSearchSheet'
import { useController, useControllerState } from '../../state/hooks'
import { EmptyDataView } from '../../ui_kit/empty/EmptyDataView'
import { PagedListView } from '../../ui_kit/lists/PagedListView'
import { useLayout } from '../../ui_kit/look/useLayout'
import { navigation } from '../../ui_kit/navigator/NavigationService'
import { ChosenRow } from '../../ui_kit/panes/ChosenRow'
import { ListWithDetail } from '../../ui_kit/panes/ListWithDetail'
import { ListHeader } from '../../ui_kit/search/ListHeader'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import { ContactCard } from './ContactCard'
import { ContactDetailScreen } from './ContactDetailScreen'
import { ContactDirectoryController } from './ContactDirectoryController'
import styles from './ContactDirectoryScreen.module.css'

/** Finds colleagues by name and unit. On tablets the chosen one is open beside the list. */
export function ContactDirectoryScreen() {
  const t = useTexts()
  const isTablet = useLayout() === 'tablet'
  const directory = useController(
    () => new ContactDirectoryController(),
    (directory) => directory.directoryOpened(),
  )
  const { typedKeyword, filter } = useControllerState(directory.search)
  const filterByUnits = async () => {
    const units = await chooseUnits({ chosen: filter.units, isFilter: true })
    if (units) directory.unitsChosen(units)
  }
  return (
    <ListWithDetail label={t('contact_lable')} detail={<ChosenContact directory={directory} />}>
      <ListHeader
        title={t('contact_lable')}
        hint={t('contact_input_search_hint')}
        value={typedKeyword}
        isFiltered={filter.units.length > 0}
        onChange={(text) => directory.keywordTyped(text)}
        onSearch={(text) => directory.keywordSubmitted(text)}
        onFilter={filterByUnits}
      />
      {!isTablet && <h1 className={styles.title}>{t('contact_lable')}</h1>}
      <div className={styles.rows}>
        <PagedListView
          list={directory.contacts}
          search={{ requested: () => directory.searchRequested() }}
          empty={<EmptyDataView message={t('no_search_result')} />}
        >
          {(contact) => <Row directory={directory} contact={contact} />}
        </PagedListView>
      </div>
    </ListWithDetail>
  )
}

/** A colleague in the list. A tap opens the details: over the list on phones, beside it on tablets. */
function Row({ directory, contact }: { directory: ContactDirectoryController; contact: StaffContact }) {
  const isTablet = useLayout() === 'tablet'
  const { keyword } = useControllerState(directory.search)
  const { selected } = useControllerState(directory.contacts)
  const open = () => {
    if (isTablet) directory.contactChosen(contact)
    else void navigation.openPage(() => <ContactDetailScreen contact={contact} />)
  }
  return (
    <div className={styles.row}>
      <ContactCard
        contact={contact}
        keyword={keyword.trim()}
        isSelected={isTablet && contact === selected}
        onSelect={open}
      />
    </div>
  )
}

function ChosenContact({ directory }: { directory: ContactDirectoryController }) {
  return (
    <ChosenRow list={directory.contacts}>
      {(contact) => <ContactDetailScreen key={contact.staffId} contact={contact} />}
    </ChosenRow>
  )
}
