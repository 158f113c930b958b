import '../../src/ui_kit/look/look.css'
import '../../src/ui_kit/look/base.css'
import './scrollToEnd'
import { createRoot } from 'react-dom/client'
import { MiniAppHost } from '../../src/miniprogram/host/MiniAppHost'
import { ElementView } from '../../src/miniprogram/renderer/ElementView'
import { registerElements } from '../../src/miniprogram/renderer/elements'
import { NavigatorStage } from '../../src/miniprogram/view/NavigatorStage'
import { followWindow } from '../../src/ui_kit/look/layout'

const element = (name: string, attributes: object, ...children: object[]) =>
  children.length > 0 ? { name, attributes, children } : { name, attributes }

const text = (text: string) =>
  element(
    'rich_text',
    {
      textAlign: 'TextAlign.left',
      overflow: 'TextOverflow.clip',
      textWidthBasis: 'TextWidthBasis.parent',
      textHeightBehavior: {},
    },
    element('text_span', { text, style: { fontSize: 14, color: '4279570738' } }),
  )

const column = {
  direction: 'Axis.vertical',
  crossAxisAlignment: 'CrossAxisAlignment.start',
  mainAxisAlignment: 'MainAxisAlignment.start',
  mainAxisSize: 'MainAxisSize.min',
}

const rows = Array.from({ length: 5000 }, (_, index) => ({
  ...element(
    'padding',
    { padding: 'EdgeInsets(12, 8, 12, 8)' },
    element(
      'decorated_box',
      { color: '4294967295', decoration: { borderRadius: 'BorderRadius.circular(8)' } },
      element(
        'flex',
        column,
        text(`${index + 1}. Bạch An Na`),
        text('Trung tâm Phân tích nghiệp vụ '.repeat(1 + (index % 3))),
      ),
    ),
  ),
  hashCode: index + 1,
}))

registerElements()
followWindow()
const host = new MiniAppHost(new NavigatorStage())
const list = host.elementStore.decode({
  name: 'list_view',
  attributes: { dragStartBehavior: 'DragStartBehavior.start' },
  children: rows,
})
createRoot(document.getElementById('root') as HTMLElement).render(
  <div style={{ display: 'grid', gridTemplateRows: '100%', height: '100vh' }}>
    <ElementView element={list} />
  </div>,
)
