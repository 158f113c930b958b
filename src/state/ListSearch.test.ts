import { beforeEach, expect, test } from 'vitest'
import { ListSearch } from './ListSearch'

/** The calls of `ask` and `onAnother`, in order. */
let told: string[]
let search: ListSearch<{ area: number | null; unit: number | null }>

beforeEach(() => {
  told = []
  search = new ListSearch({
    filter: { area: null, unit: null },
    async ask() {
      told.push(`ask ${search.state.keyword} ${search.state.filter.area} ${search.state.filter.unit}`)
      return true
    },
    onAnother: () => told.push('another'),
  })
})

test('every search uses the text in the search field', async () => {
  search.keywordTyped('abc')
  expect(told).toEqual([])
  await search.requested({ filter: { area: 1 } })
  await search.requested({ filter: { unit: 2 } })
  await search.requested()
  expect(told).toEqual(['another', 'ask abc 1 null', 'another', 'ask abc 1 2', 'ask abc 1 2'])
  search.keywordTyped('  ')
  search.typedCounts()
  expect(search.state).toMatchObject({ keyword: '', typedKeyword: '' })
})

test('changing the filter without a search keeps the text in the search field', () => {
  search.keywordTyped('abc')
  search.panelShown(true)
  search.changed({ filter: { area: 1 } })
  expect(search.state).toMatchObject({ keyword: '', typedKeyword: 'abc', isPanelOpen: false })
  search.changed({ keyword: '' })
  expect(search.state.typedKeyword).toBe('')
  expect(told).toEqual(['another'])
})
