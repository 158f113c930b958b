import { expect, test } from 'vitest'
import { ContentPage, PageDataCommon, PageRequest } from './paging'

test('a page request is written with its page and its size', () => {
  expect(new PageRequest({ page: 0, size: 20 }).toJsonText()).toBe('{"page":0,"size":20}')
})

test('a page accepts a fraction as its total, and keeps its items as they are', () => {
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

test('missing values in a page of units are null', () => {
  expect(ContentPage.fromJson({ content: [{ name: 'A' }] })).toMatchObject({
    content: [{ name: 'A' }],
    totalPages: null,
    last: null,
  })
})

test('the text form of a page', () => {
  expect(`${new PageDataCommon()}`).toBe(
    'PageDataCommon(content: [], last: false, totalElements: 0, totalPages: 0, size: 0, first: false, ' +
      'numberOfElements: 0, number: 0, empty: false)',
  )
})
