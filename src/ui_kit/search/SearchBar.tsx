import { closeKeyboard } from '../../platform/closeKeyboard'
import { FilterButton } from '../buttons/FilterButton'
import { AppTextField } from '../fields/AppTextField'
import styles from './SearchBar.module.css'

/**
 * A search field, with a button for the filter if there is one. Nothing is searched while people are typing.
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
  value: string
  isFiltered?: boolean
  /** `plain` is for a coloured background. */
  filterLook?: 'framed' | 'plain'
  onChange(text: string): void
  onSearch(text: string): void
  /** Opens the filter. Without `onFilter`, there is no button for it. */
  onFilter?(): void
}
