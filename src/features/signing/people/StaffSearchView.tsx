import { useEffect } from 'react'
import type { StaffContact } from '../../../services/people/StaffContact'
import { recentPicks } from '../../../shared/people/recentPicks'
import { useController, useControllerState } from '../../../state/hooks'
import { DotsLoadingIndicator } from '../../../ui_kit/busy/DotsLoadingIndicator'
import { ignoreSecondTap } from '../../../ui_kit/busy/ignoreSecondTap'
import { AppTextField } from '../../../ui_kit/fields/AppTextField'
import { PagedListView } from '../../../ui_kit/lists/PagedListView'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import { StaffRow } from './StaffRow'
import { StaffSearchController } from './StaffSearchController'
import styles from './StaffSearchView.module.css'

/**
 * Searches for a colleague. Before people type anything, it offers those who were picked last. It fills the height of
 * its container.
 *
 *   <StaffSearchView picker="signers" note={t('find_and_select_user_sign')} takenIds={[1006]} onPick={add} />
 */
export function StaffSearchView({ picker, note, takenIds, onPick }: StaffSearchViewProps) {
  const t = useTexts()
  const search = useController(() => new StaffSearchController())
  const { keyword, isSearching } = useControllerState(search)
  const { rows } = useControllerState(search.found)
  const recent = recentPicks(picker)
  // This view and a form replace each other. A second tap must not press a button that has just appeared.
  useEffect(() => {
    ignoreSecondTap()
    return ignoreSecondTap
  }, [])

  const rowOf = (person: StaffContact) => {
    const isTaken = takenIds.includes(person.staffId)
    return (
      <button
        type="button"
        className={styles.person}
        disabled={isTaken}
        onClick={() => {
          recent.add(person)
          onPick(person)
        }}
      >
        <StaffRow person={person} keyword={keyword} />
        {isTaken && <small>{t('user_in_flash_sign_exists')}</small>}
      </button>
    )
  }
  const hasPeople = keyword ? rows.length > 0 && !isSearching : recent.people.length > 0
  return (
    <div className={styles.view}>
      <div className={styles.head}>
        <p>{note}</p>
        <AppTextField
          hint={t('search_hint_input')}
          searchIcon="start"
          value={keyword}
          onChange={(text) => search.keywordTyped(text)}
        />
        {hasPeople && <strong>{t('user_hint_label')}</strong>}
      </div>
      <div className={styles.people}>
        {!keyword ? (
          <ul>
            {recent.people.map((person) => (
              <li key={person.staffId}>{rowOf(person)}</li>
            ))}
          </ul>
        ) : isSearching ? (
          <DotsLoadingIndicator />
        ) : (
          <PagedListView list={search.found}>{rowOf}</PagedListView>
        )}
      </div>
    </div>
  )
}

interface StaffSearchViewProps {
  /** The people who were picked last are stored under this name. */
  picker: string
  /** Says why people pick somebody here. */
  note: string
  takenIds: readonly number[]
  onPick(person: StaffContact): void
}
