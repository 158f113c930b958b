import type { ReactNode } from 'react'
import { isFiltered } from '../../services/sign/signListRequest'
import { ListWithSearch } from '../../shared/filters/ListWithSearch'
import type { TextList } from '../../shared/signlists/TextList'
import { useControllerState } from '../../state/hooks'
import { useLayout } from '../../ui_kit/look/useLayout'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import { textFilter } from './filterRows'

/** A list of texts to sign, with its search. On tablets `detail` is beside it. */
export function TextListPage({ list, isForTicking, ...page }: TextListPageProps) {
  const t = useTexts()
  const isTablet = useLayout() === 'tablet'
  const part = useControllerState(list)
  const search = useControllerState(list.search)
  return (
    <ListWithSearch
      {...page}
      hint={t(isTablet ? 'hint_search_sign' : 'hint_quick_search_sign')}
      search={list.search}
      filter={() => textFilter(list.state, isForTicking)}
      isFiltered={isFiltered({ ...part, ...search })}
    />
  )
}

interface TextListPageProps {
  title: string
  list: TextList
  isForTicking?: boolean
  detail: ReactNode
  children: ReactNode
}
