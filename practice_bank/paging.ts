/** Returns the page that `page` and `size` of the query ask for. `write` converts each item to a plain object. */
export function pageOf<Item, Written extends object>(
  items: readonly Item[],
  query: URLSearchParams,
  write: (item: Item) => Written,
) {
  const number = Number(query.get('page') ?? 0)
  const size = Number(query.get('size') ?? 20)
  const content = items.slice(number * size, (number + 1) * size).map(write)
  const totalPages = Math.ceil(items.length / size)
  return {
    content,
    last: number + 1 >= totalPages,
    totalElements: items.length,
    totalPages,
    size,
    first: number === 0,
    numberOfElements: content.length,
    number,
    empty: content.length === 0,
  }
}
