import { child, cutInt, flag, int, json, list, optional, type RecordType, record } from './record'
import { SysOrganization } from './UserInfo'

/** The page that a list asks for. The first one is page 0. */
export class PageRequest extends record('PageRequest', { page: int(), size: int(20) }) {}

/** All rows of a list that a service gives page by page. */
export async function everyRow<Row>(ask: (page: PageRequest) => Promise<{ readonly rows: readonly Row[] }>) {
  const found: Row[] = []
  for (let page = new PageRequest(); ; page = page.with({ page: page.page + 1 })) {
    const { rows } = await ask(page)
    found.push(...rows)
    if (rows.length < page.size) return found
  }
}

/** The page that most services answer with. Its items: `ReceivedDocument.listFromJson(page.content)`. */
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

/** The page of the organisation search. */
export class ContentPage extends record('ContentPage', {
  content: list(child(SysOrganization)),
  totalPages: optional(int()),
  last: optional(flag()),
}) {}

/** The rows of a page that a service gave, and how many all of its pages have. */
export function pageOf<Row>(type: RecordType<Row>, page: unknown) {
  const { content, totalElements } = PageDataCommon.fromJson(page)
  return { rows: content.map((item) => type.fromJson(item) as Row), total: totalElements }
}
