import type { ReactNode } from 'react'
import { actions } from './groups/actions'
import { attachments } from './groups/attachments'
import { busy } from './groups/busy'
import { buttons } from './groups/buttons'
import { camera } from './groups/camera'
import { cards } from './groups/cards'
import { charts } from './groups/charts'
import { codes } from './groups/codes'
import { contact } from './groups/contact'
import { dates } from './groups/dates'
import { dialogs } from './groups/dialogs'
import { documents } from './groups/documents'
import { dropdowns } from './groups/dropdowns'
import { empty } from './groups/empty'
import { fields } from './groups/fields'
import { files } from './groups/files'
import { filters } from './groups/filters'
import { forms } from './groups/forms'
import { lists } from './groups/lists'
import { panes } from './groups/panes'
import { people } from './groups/people'
import { rows } from './groups/rows'
import { sections } from './groups/sections'
import { sheets } from './groups/sheets'
import { templates } from './groups/templates'
import { times } from './groups/times'
import { toasts } from './groups/toasts'
import { units } from './groups/units'

/** All shared controls in all their states. Each group has a file of its own. */
export const groups: Readonly<Record<string, Group>> = {
  buttons,
  dialogs,
  sheets,
  forms,
  toasts,
  busy,
  empty,
  lists,
  panes,
  actions,
  rows,
  cards,
  charts,
  dates,
  times,
  sections,
  codes,
  fields,
  dropdowns,
  people,
  units,
  attachments,
  files,
  documents,
  filters,
  templates,
  contact,
  camera,
}

/** The controls of a group, each with its states: `{ IconButton: { disabled: <IconButton … /> } }`. */
export type Group = Readonly<Record<string, Readonly<Record<string, Shown>>>>

/**
 * An element is shown on a page with others. Anything that needs a screen of its own, such as a dialog, an open list or
 * a whole page, is opened by a call: `() => navigation.show(() => <ConfirmDialog … />)`.
 */
export type Shown = ReactNode | (() => unknown)

export const elementsOf = (group: Group) =>
  statesOf(group).flatMap(({ name, shown }) =>
    typeof shown === 'function' ? [] : [{ name, element: shown }],
  )

export const callsOf = (group: Group) =>
  statesOf(group).flatMap(({ name, shown }) => (typeof shown === 'function' ? [{ name, open: shown }] : []))

const statesOf = (group: Group) =>
  Object.entries(group).flatMap(([control, states]) =>
    Object.entries(states).map(([state, shown]) => ({ name: `${control}: ${state}`, shown })),
  )
