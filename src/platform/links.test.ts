import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { callNumber, openLink, writeMail } from './links'

const open = vi.fn()
const assign = vi.fn()
beforeEach(() => {
  vi.stubGlobal('window', { open: open.mockReset().mockReturnValue({}) })
  vi.stubGlobal('location', { assign: assign.mockReset() })
})
afterEach(() => vi.unstubAllGlobals())

test.each([
  'javascript:alert(1)',
  ' java\nscript:alert(1)',
  'data:text/html,<script>alert(1)</script>',
  'file:///etc/passwd',
  'tel:113',
  'ngan-hang.vn',
  '',
])('"%s" is not opened', (address) => {
  expect(openLink(address)).toBe(false)
  expect(open).not.toHaveBeenCalled()
  expect(assign).not.toHaveBeenCalled()
})

test('a website opens in a window that can not reach this page, and the app store outside the browser', () => {
  const opened = { opener: 'this page' }
  open.mockReturnValue(opened)
  expect(openLink('https://ngan-hang.vn/tin')).toBe(true)
  expect(opened.opener).toBeNull()
  expect(openLink('market://details?id=tessel')).toBe(true)
  expect(assign).toHaveBeenCalledOnce()
})

test('`openLink` returns false if the browser blocks the new window', () => {
  open.mockReturnValue(null)
  expect(openLink('https://ngan-hang.vn')).toBe(false)
})

test('a phone number or mail address can not add fields to its link', () => {
  callNumber('+84 912 345 678')
  writeMail('anna.b@ngan-hang.vn?cc=x@y.vn', 'Báo cáo\ud83d\r\n& số liệu')
  expect(assign.mock.calls.flat()).toEqual([
    'tel:+84%20912%20345%20678',
    'mailto:anna.b@ngan-hang.vn%3Fcc%3Dx@y.vn?subject=B%C3%A1o%20c%C3%A1o%20%26%20s%E1%BB%91%20li%E1%BB%87u',
  ])
})
