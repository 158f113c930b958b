import { useControllerState } from '../../state/hooks'
import type { ListSearch } from '../../state/ListSearch'

/** What a `SearchBar` shows and does for the search of a list. */
export function useSearchBar<Filter extends object>(search: ListSearch<Filter>) {
  return {
    value: useControllerState(search).typedKeyword,
    onChange: (text: string) => search.keywordTyped(text),
    onSearch: () => void search.requested(),
  }
}
