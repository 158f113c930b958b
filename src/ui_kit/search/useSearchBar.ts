import { useControllerState } from '../../state/hooks'
import type { ListSearch } from '../../state/ListSearch'

/** What a `SearchBar` shows and does for the search of a list. Blanks alone are nothing to search for. */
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
