/** An element of a mini-program. `page.ts` adds values that the renderer needs, but that don't change the layout. */
export interface Tree {
  readonly name: string
  readonly attributes: Attributes
  readonly children: readonly Tree[]
  /** The attribute of the parent that contains this element. Undefined for a plain child. */
  readonly slot?: string | undefined
  /** Only visible elements have an id. */
  readonly id?: number
}

/** The attributes have the names that scripts use. */
export interface Attributes {
  readonly width?: number
  readonly height?: number
  readonly constraints?: Readonly<
    Partial<Record<'minWidth' | 'maxWidth' | 'minHeight' | 'maxHeight', number>>
  >
  /** Such as "EdgeInsets(1, 2, 3, 4)": left, top, right, bottom. */
  readonly padding?: string
  /** Such as "Alignment(0, -1)", which is the middle of the upper edge. */
  readonly alignment?: string
  readonly widthFactor?: number
  readonly heightFactor?: number
  readonly direction?: string
  readonly mainAxisAlignment?: string
  readonly mainAxisSize?: string
  readonly crossAxisAlignment?: string
  readonly flex?: number
  readonly fit?: string
  readonly left?: number
  readonly top?: number
  readonly right?: number
  readonly bottom?: number
  readonly spacing?: number
  readonly runSpacing?: number
  readonly scrollDirection?: string
  readonly shrinkWrap?: boolean
  /** Whether the list begins at its end. */
  readonly reverse?: boolean
  readonly gridDelegate?: Readonly<Record<'crossAxisCount' | 'mainAxisSpacing' | 'crossAxisSpacing', number>>
  readonly text?: string
}

export const element = (
  name: string,
  attributes: Attributes = {},
  ...children: (Tree | undefined)[]
): Tree => ({ name, attributes, children: children.filter((child) => child !== undefined) })

const isSeen =
  /^(colored_box|decorated_box|image|text_field|list_tile|expansion_tile|\w+_button|bottom_app_bar)$/

export function numbered(page: Tree): Tree {
  let id = 0
  const visit = ({ id: _, children, ...tree }: Tree): Tree => ({
    ...tree,
    ...(isSeen.test(tree.name) && { id: ++id }),
    children: children.map(visit),
  })
  return visit(page)
}

/** Describes an element, and everything inside it, in one line of text. */
export function told({ name, attributes, children, slot, id }: Tree): string {
  const words = Object.entries(attributes).flatMap(([key, value]) =>
    value === undefined ? [] : `${key}: ${typeof value === 'object' ? asJson(value) : value}`,
  )
  const element = [slot && `${slot}: `, name, id && `#${id}`, words.length > 0 && `(${words.join(', ')})`]
  const inside = children.length > 0 ? ` [${children.map(told).join(', ')}]` : ''
  return element.filter(Boolean).join('') + inside
}

/**
 * Converts a value to JSON. Infinite numbers become the string "Infinity", as in real scripts, because JSON has no such
 * numbers.
 */
export const asJson = (value: unknown) =>
  JSON.stringify(value, (_, value) => (value === Number.POSITIVE_INFINITY ? 'Infinity' : value))
