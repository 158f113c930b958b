import { type Attributes, element, type Tree } from './Tree.ts'

/**
 * Describes ready-made elements, such as tiles, by the simple elements that they consist of. Sizes that scripts don't
 * set are those of the application.
 */
export const readyMade: Readonly<Record<string, (tree: Tree) => Tree>> = {
  mp_scaffold: (page) => {
    const { appBar, body, floatingActionButton: button, bottomNavigationBar } = slotsOf(page)
    const floating = button && element('positioned', { right: 16, bottom: 16 }, button)
    const middle = element(
      'stack',
      { fit: 'expand' },
      align({ alignment: 'Alignment(-1, -1)' }, body),
      floating,
    )
    return column(
      { mainAxisSize: 'max', crossAxisAlignment: 'stretch' },
      appBar && sized({ height: 56 }, appBar),
      element('expanded', {}, middle),
      bottomNavigationBar,
    )
  },
  bottom_app_bar: ({ attributes, children }) => sized(attributes, ...children),
  floating_action_button: ({ children }) => sized({ width: 56, height: 56 }, align({}, ...children)),
  button_style_button: ({ attributes: { constraints, padding }, children }) =>
    limited(constraints, padded(padding, align({ widthFactor: 1, heightFactor: 1 }, ...children))),

  list_tile: (element) => tile(slotsOf(element)),
  expansion_tile: (element) =>
    column(
      { crossAxisAlignment: 'stretch' },
      tile({ ...slotsOf(element), trailing: sized({ width: 24 }) }),
      align({ heightFactor: 1 }, column({}, ...element.children.filter(({ slot }) => !slot))),
    ),

  tab_bar: ({ children }) => {
    const tabs = children.map((tab) => element('expanded', {}, align({ heightFactor: 1 }, tab)))
    return padded('EdgeInsets(0, 0, 0, 1)', row(...tabs))
  },
  tab: ({ children }) => sized({ height: 46 }, align({ widthFactor: 1 }, ...children)),

  /** The visible part of a field is only as high as its line, even if there is more room. */
  text_field: ({ id }) => {
    const line = padded('EdgeInsets(12, 12, 12, 12)', sized({ width: Number.POSITIVE_INFINITY, height: 24 }))
    return align({ alignment: 'Alignment(-1, -1)', heightFactor: 1 }, { ...line, id })
  },

  custom_scroll_view: ({ attributes, children }) => element('list_view', attributes, ...children),
  sliver_persistent_header: ({ attributes, children: [child] }) => sized(child ? attributes : {}, child),
  sliver_list: ({ children }) => column({ crossAxisAlignment: 'stretch' }, ...children),
  grid_view: ({ attributes, children }) =>
    element('list_view', attributes, element('sliver_grid', attributes, ...children)),
}

type Child = Tree | undefined

const slotsOf = ({ children }: Tree): Readonly<Partial<Record<string, Tree>>> =>
  Object.fromEntries(children.map((child) => [child.slot ?? '', child]))

const sized = (size: Attributes, child?: Child) => element('sized_box', size, child)
const limited = (constraints: Attributes['constraints'], child: Child) =>
  element('constrained_box', { constraints }, child)
const padded = (padding: string | undefined, child: Child) => element('padding', { padding }, child)
const align = (attributes: Attributes, child?: Child) => element('align', attributes, child)
const row = (...children: Child[]) => element('flex', { direction: 'Axis.horizontal' }, ...children)
const column = (attributes: Attributes, ...children: Child[]) =>
  element('flex', { direction: 'Axis.vertical', mainAxisSize: 'min', ...attributes }, ...children)

/** The elements beside the titles are as high as a tile with one line. */
function tile({ leading, title, subtitle, trailing }: ReturnType<typeof slotsOf>) {
  const beside = (child: Tree, minWidth = 0) =>
    limited(
      { minWidth, minHeight: 56, maxHeight: 56 },
      align({ alignment: 'Alignment(-1, 0)', widthFactor: 1 }, child),
    )
  const titles = column({ mainAxisAlignment: 'center', crossAxisAlignment: 'stretch' }, title, subtitle)
  return padded(
    'EdgeInsets(16, 0, 16, 0)',
    row(
      leading && padded('EdgeInsets(0, 0, 16, 0)', beside(leading, 40)),
      element('expanded', {}, limited({ minHeight: 56 }, padded('EdgeInsets(0, 8, 0, 8)', titles))),
      trailing && padded('EdgeInsets(16, 0, 0, 0)', beside(trailing)),
    ),
  )
}
