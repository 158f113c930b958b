import { describe, expect, test } from 'vitest'
import {
  child,
  childOrEmpty,
  cutInt,
  flag,
  int,
  json,
  laterChild,
  list,
  map,
  named,
  omitted,
  optional,
  type RecordType,
  real,
  record,
  required,
  text,
  uncompared,
  unwritten,
} from './record'

class Place extends record('Place', { placeId: int(-1), name: text(), note: optional(text()) }) {
  get label() {
    return `${this.placeId} ${this.name}`
  }
}

class Trip extends record('Trip', {
  from: childOrEmpty(Place),
  to: child(Place),
  stops: list(child(Place)),
  days: { ...list(int()), initial: [-1] },
  after: laterChild((): RecordType<Trip> => Trip),
}) {}

describe('reading', () => {
  test('a missing key and null give the default', () => {
    expect(Place.fromJson({ name: null })).toEqual(new Place({ placeId: -1, name: '', note: null }))
    expect(Trip.fromJson({})).toMatchObject({
      from: { placeId: -1 },
      to: null,
      stops: [],
      days: [-1],
      after: null,
    })
  })

  test('inner records have their own class', () => {
    const trip = Trip.fromJson({
      to: { placeId: 2 },
      stops: [{ name: 'Huế' }],
      after: { to: { placeId: 3 } },
    })
    expect(trip.to?.label).toBe('2 ')
    expect(trip.stops[0]?.label).toBe('-1 Huế')
    expect(trip.after?.to?.label).toBe('3 ')
  })

  test.each([
    [
      'a text for a number',
      () => Place.fromJson({ placeId: '5' }),
      'Place.placeId: expected a whole number, found a text',
    ],
    [
      'a fraction for a whole number',
      () => Place.fromJson({ placeId: 1.5 }),
      'Place.placeId: expected a whole number',
    ],
    ['a number for a text', () => Place.fromJson({ note: 1 }), 'Place.note: expected a text, found a number'],
    [
      'an object for a list',
      () => Trip.fromJson({ stops: {} }),
      'Trip.stops: expected a list, found an object',
    ],
    ['a number in a list of records', () => Trip.fromJson({ stops: [1] }), 'Place: expected an object'],
    [
      'a wrong value further down',
      () => Trip.fromJson({ after: { days: ['1'] } }),
      'Trip.days: expected a whole number',
    ],
    ['a list for a record', () => Place.fromJson([]), 'Place: expected an object, found a list'],
    ['an object for a list of records', () => Place.listFromJson({}), 'Place: expected a list'],
  ])('%s is refused', (_, read, message) => {
    expect(read).toThrow(message)
  })

  test('a required key must be there', () => {
    class Strict extends record('Strict', { name: required(text()) }) {}
    expect(() => Strict.fromJson({ name: null })).toThrow('Strict.name: expected a value, found nothing')
    expect(Strict.fromJson({ name: '' }).name).toBe('')
  })

  test('a cut number loses its fraction toward zero', () => {
    class Count extends record('Count', { total: cutInt() }) {}
    expect([12.9, -12.9, -0.5].map((total) => Count.fromJson({ total }).total)).toEqual([12, -12, 0])
  })
})

test('JSON text is read, and written in the order of the table', () => {
  const trip = Trip.fromJsonString('{"days":[1],"to":{"note":"x","placeId":4}}')
  expect(trip.toJsonText()).toBe(
    '{"from":{"placeId":-1,"name":"","note":null},"to":{"placeId":4,"name":"","note":"x"},"stops":[],"days":[1],"after":null}',
  )
  expect(JSON.stringify([trip.from])).toBe(`[${trip.from.toJsonText()}]`)
  expect(Trip.fromJsonString(trip.toJsonText())).toEqual(trip)
})

test('a field can have another key, leave out its absent value or never be written', () => {
  class Row extends record('Row', {
    id: named('rowId', int()),
    note: omitted(optional(text())),
    isOpen: unwritten(flag()),
  }) {}
  const row = Row.fromJson({ rowId: 3, isOpen: true })
  expect(row).toMatchObject({ id: 3, note: null, isOpen: true })
  expect(row.toJson()).toEqual({ rowId: 3 })
  expect(row.with({ note: 'a' }).toJson()).toEqual({ rowId: 3, note: 'a' })
})

test('a copy changes only the given values', () => {
  const place = new Place({ placeId: 1, name: 'A', note: 'n' })
  const copy = place.with({ name: 'B', note: null })
  expect(copy.label).toBe('1 B')
  expect(copy.note).toBeNull()
  expect(place.name).toBe('A')
})

test('a default can be computed for each new record', () => {
  let made = 0
  class Ticket extends record('Ticket', { number: { ...int(), initially: () => ++made }, name: text() }) {}
  expect([new Ticket().number, Ticket.fromJson({}).number]).toEqual([1, 2])
  expect(new Ticket({ number: 9 }).with({ name: 'A' }).number).toBe(9)
})

describe('comparison', () => {
  class Choice extends record('Choice', { id: int(), isShown: uncompared(flag()), tags: list(text()) }) {}
  class OtherChoice extends Choice {}

  test.each<[string, boolean, unknown]>([
    ['the same content', true, new Choice({ id: 1, tags: ['a'] })],
    ['another uncompared field', true, new Choice({ id: 1, tags: ['a'], isShown: true })],
    ['another list', false, new Choice({ id: 1, tags: ['b'] })],
    ['another class', false, new OtherChoice({ id: 1, tags: ['a'] })],
    ['a plain object', false, { id: 1, isShown: false, tags: ['a'] }],
    ['nothing', false, null],
  ])('%s: %s', (_, isEqual, other) => {
    expect(new Choice({ id: 1, tags: ['a'] }).equals(other)).toBe(isEqual)
  })
})

describe('text form', () => {
  test('is the name, with the printed fields if there are any', () => {
    class Printed extends record(
      'Printed',
      { name: optional(text()), size: real(), places: list(child(Place)), ids: json(), words: map(text()) },
      { prints: ['name', ['size', ' ,size '], 'places', 'ids', 'words'] },
    ) {}
    const printed = new Printed({
      size: 2048,
      places: [new Place()],
      ids: [1, null],
      words: new Map([['a', 'b']]),
    })
    expect(`${printed}`).toBe(
      'Printed(name: null ,size 2048.0, places: [Place], ids: [1, null], words: {a: b})',
    )
  })
})
