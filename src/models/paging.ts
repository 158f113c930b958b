import { child, cutInt, flag, int, json, list, optional, type RecordType, record } from './record'
import { SysOrganization } from './UserInfo'

/** The page to load. The first one has the number 0. */
export class PageRequest extends record('PageRequest', { page: int(), size: int(20) }) {}

/** Loads all pages of a list, and returns their rows. */
export async function everyRow<Row>(ask: (page: PageRequest) => Promise<{ readonly rows: readonly Row[] }>) {
  const found: Row[] = []
  for (let page = new PageRequest(); ; page = page.with({ page: page.page + 1 })) {
    const { rows } = await ask(page)
    found.push(...rows)
    if (rows.length < page.size) return found
  }
}

/** The page that most services return. `pageOf` also reads its rows. */
export class PageDataCommon extends record(
  'PageDataCommon',
  {
    content: list(json()),
    last: flag(),
    totalElements: cutInt(),
    totalPages: cutInt(),
    size: cutInt(),
    first: flag(),
    numberOfElements: cutInt(),
    number: cutInt(),
    empty: flag(),
  },
  {
    prints: [
      'content',
      'last',
      'totalElements',
      'totalPages',
      'size',
      'first',
      'numberOfElements',
      'number',
      'empty',
    ],
  },
) {}

/** A page of the search for units. */
export class ContentPage extends record('ContentPage', {
  content: list(child(SysOrganization)),
  totalPages: optional(int()),
  last: optional(flag()),
}) {}

/** Returns the rows of a page, and as `total` the number of rows on all pages. */
export function pageOf<Row>(type: RecordType<Row>, page: unknown) {
  const { content, totalElements } = PageDataCommon.fromJson(page)
  return { rows: content.map((item) => type.fromJson(item) as Row), total: totalElements }
}
