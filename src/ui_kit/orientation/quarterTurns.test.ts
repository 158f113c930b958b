import { expect, test } from 'vitest'
import { layoutOf } from '../look/layout'
import { quarterTurnsOf } from './quarterTurns'

const phone = { width: 390, height: 844 }
const tablet = { width: 800, height: 1280 }
const lying = ({ width, height }: typeof phone) => ({ width: height, height: width })

test.each([
  ['phone held upright', phone, phone, 'portrait-primary', 0],
  ['phone on its left side', lying(phone), lying(phone), 'landscape-primary', 3],
  ['phone on its right side', lying(phone), lying(phone), 'landscape-secondary', 1],
  ['phone that gives its screen always upright', lying(phone), phone, 'landscape-primary', 3],
  ['phone with two applications', { width: 390, height: 380 }, phone, 'portrait-primary', 0],
  ['tablet held upright', tablet, tablet, 'portrait-primary', 1],
  ['tablet held upside down', tablet, tablet, 'portrait-secondary', 3],
  ['tablet that keeps its orientation to itself', tablet, tablet, '', 1],
  ['tablet on its side', lying(tablet), lying(tablet), 'landscape-primary', 0],
  ['tablet with an enlarged page', { width: 853, height: 533 }, lying(tablet), 'landscape-primary', 0],
  ['tablet with two applications', { width: 640, height: 800 }, lying(tablet), 'landscape-primary', 0],
  ['tablet with two, its screen always upright', { width: 640, height: 800 }, tablet, 'landscape-primary', 0],
] as const)('a %s', (_, window, screen, orientation, turns) => {
  expect(quarterTurnsOf(window, { isTouch: true, screen, orientation }, layoutOf)).toBe(turns)
  expect(quarterTurnsOf(window, { isTouch: false, screen, orientation }, layoutOf)).toBe(0)
})
