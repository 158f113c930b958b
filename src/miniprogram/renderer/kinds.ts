import type { ComponentType } from 'react'
import type { ElementState, MiniAppElementHolder } from '../host/MiniAppElementStore'
import type { JsonMap } from '../values/readers'

/**
 * The kinds of elements, by the names that scripts use. A kind is a table of the values that it reads, and a component
 * that receives them:
 *
 *   const opacity = { opacity: or(number, 1), child }
 *
 *   function Opacity({ opacity, child }: Drawn<typeof opacity>) {
 *     return <Box style={{ opacity }}>{child}</Box>
 *   }
 *
 *   MiniAppElementRegistry.register({ opacity: kind(opacity, Opacity) })
 */
export const MiniAppElementRegistry = {
  register: (added: Readonly<Record<string, ElementKind>>) => {
    for (const [name, kind] of Object.entries(added)) kinds.set(name, kind)
  },
}

const kinds = new Map<unknown, ElementKind>()

export interface ElementKind {
  readonly table: ElementTable
  readonly Component: ComponentType<never>
  readonly options: KindOptions
}

export interface KindOptions {
  /** Whether scripts must send `attributes` for the element, even if they are empty. Otherwise it isn't drawn. */
  readonly needsAttributes?: boolean
  /** Whether the element draws only the rows near the screen. That is a lot of work, so fewer of them may be nested. */
  readonly isList?: boolean
}

/** Reads a value from the attributes, or from anything else that describes the element. */
export type ElementReader<Value> = (
  attributes: JsonMap | undefined,
  key: string,
  element: MiniAppElementHolder,
) => Value

export type ElementTable = Readonly<Record<string, ElementReader<unknown>>>

export type ElementValues<Table extends ElementTable> = {
  readonly [Key in keyof Table]: Table[Key] extends ElementReader<infer Value> ? Value : never
}

export const readTable = <Table extends ElementTable>(
  table: Table,
  values: JsonMap | undefined,
  element: MiniAppElementHolder,
) =>
  Object.fromEntries(
    Object.entries(table).map(([key, reader]) => [key, reader(values, key, element)]),
  ) as ElementValues<Table>

/** The props of a kind's component. */
export type Drawn<Table extends ElementTable> = ElementValues<Table> & {
  readonly element: MiniAppElementHolder
}

export const kind = <Table extends ElementTable>(
  table: Table,
  Component: ComponentType<Drawn<Table>>,
  options: KindOptions = {},
): ElementKind => ({ table, Component: Component as ComponentType<never>, options })

export const kindOf = ({ node }: ElementState) => kinds.get(node.name)
