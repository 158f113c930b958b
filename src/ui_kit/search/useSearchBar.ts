import { useControllerState } from '../../state/hooks'
import type { ListSearch } from '../../state/ListSearch'

/** Returns the props of a `SearchBar` for the search of a list. Spaces alone start no search. */
export function useSearchBar<Filter extends object>(search: ListSearch<Filter>) {
  return {
    value: useControllerState(search).typedKeyword,
    onChange: (text: string) => search.keywordTyped(text),
    onSearch() {
      const { typedKeyword } = search.state
      if (typedKeyword === '' || typedKeyword.trim()) void search.requested()
    },
  }
}
