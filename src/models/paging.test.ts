import { expect, test } from 'vitest'
import { ContentPage, PageDataCommon, PageRequest } from './paging'

test('the page asked for', () => {
  expect(new PageRequest({ page: 0, size: 20 }).toJsonText()).toBe('{"page":0,"size":20}')
})

test('a page result takes any number and carries its items as they came', () => {
  const page = PageDataCommon.fromJson({ content: [{ id: 1 }, null], totalElements: 12.9, last: true })
  expect(page).toMatchObject({
    content: [{ id: 1 }, null],
    totalElements: 12,
    number: 0,
    last: true,
    first: false,
  })
  expect(PageDataCommon.fromJsonString(page.toJsonText())).toEqual(page)
  expect(() => PageDataCommon.fromJson({ totalElements: '12' })).toThrow('PageDataCommon.totalElements')
})

test('the page of units tells only what came', () => {
  expect(ContentPage.fromJson({ content: [{ name: 'A' }] })).toMatchObject({
    content: [{ name: 'A' }],
    totalPages: null,
    last: null,
  })
})

test('the text form', () => {
  expect(`${new PageDataCommon()}`).toBe(
    'PageDataCommon(content: [], last: false, totalElements: 0, totalPages: 0, size: 0, first: false, ' +
      'numberOfElements: 0, number: 0, empty: false)',
  )
})
