import { closeKeyboard } from '../../platform/closeKeyboard'
import { FilterButton } from '../buttons/FilterButton'
import { AppTextField } from '../fields/AppTextField'
import styles from './SearchBar.module.css'

/**
 * A search field, with the button that opens the filter where there is one. Nothing is searched while somebody types.
 *
 *   <SearchBar
 *     hint={t('hint_search_document')}
 *     value={typedKeyword}
 *     isFiltered={isFiltered}
 *     onChange={(text) => list.keywordTyped(text)}
 *     onSearch={(text) => list.keywordSubmitted(text)}
 *     onFilter={openFilter}
 *   />
 */
export function SearchBar({ hint, value, isFiltered = false, filterLook, ...events }: SearchBarProps) {
  return (
    <search className={styles.search}>
      <AppTextField
        hint={hint}
        searchIcon="start"
        value={value}
        onChange={events.onChange}
        onClear={() => {
          closeKeyboard()
          events.onSearch('')
        }}
        onSubmit={events.onSearch}
      />
      {events.onFilter && <FilterButton look={filterLook} isInForce={isFiltered} onClick={events.onFilter} />}
    </search>
  )
}

export interface SearchBarProps {
  hint: string
  /** As it stands in the field. */
  value: string
  /** Whether a filter is in force. */
  isFiltered?: boolean
  /** Plain on a coloured ground. */
  filterLook?: 'framed' | 'plain'
  onChange(text: string): void
  onSearch(text: string): void
  /** Where there is a filter. */
  onFilter?(): void
}
