const drawn = { heard: [], picture: '' }

tryOutPages.drawing = () => {
  const hear = ({ event, localX, localY, dX, dY }) => {
    const place = [localX, localY, dX, dY].filter((value) => value !== null).map(Math.round)
    drawn.heard = [...drawn.heard.slice(-3), `${event} ${place.join(', ')}`]
    update()
  }
  const names = ['onTap', 'onLongPressStart', 'onLongPressEnd', 'onPanStart', 'onPanUpdate', 'onPanEnd']
  const canvas = (width, height, commands, more) => ({
    ...element('custom_paint', { commands, ...more }),
    constraints: { w: width, h: height },
  })
  const paint = (hex, more) => ({ style: 'PaintingStyle.fill', color: colour(hex), ...more })
  const line = { strokeWidth: 4, strokeCap: 'StrokeCap.round', color: colour(brand) }
  const circle = (x, size) => ({
    commands: [
      { action: 'arcTo', x, y: 50, width: size, height: size, startAngle: 0, sweepAngle: 2 * Math.PI },
    ],
  })
  const wave = [
    { action: 'moveTo', x: 170, y: 70 },
    { action: 'cubicTo', x1: 200, y1: 0, x2: 230, y2: 110, x3: 260, y3: 40 },
  ]
  const small = canvas(
    10,
    10,
    [
      { action: 'drawColor', color: colour('#ff0000') },
      { action: 'drawRect', paint: paint('#0000ff'), x: 0, y: 0, width: 5, height: 5 },
    ],
    { isSmall: () => {} },
  )
  const fetchPicture = async () => {
    tell('custom_paint', { event: 'fetchImage', target: numberOf('isSmall'), seqId: 'hình' })
    drawn.picture = (await answer('custom_paint')).data
    update()
  }
  return [
    trial(
      'Chạm, giữ, kéo',
      element(
        'gesture_detector',
        Object.fromEntries(names.map((name) => [name, hear])),
        sized(300, 100, box({ fill: '#e6f0ff', radius: 12 }, centre(text('Thử ở đây')))),
      ),
      gap(8),
      text(drawn.heard.join('\n') || 'Chưa có gì', { colour: quiet }),
    ),
    trial(
      'Vẽ',
      canvas(300, 100, [
        { action: 'save' },
        { action: 'drawDRRect', paint: paint('#237804'), outer: circle(50, 80), inner: circle(50, 50) },
        { action: 'drawRect', paint: paint('#b45309', { alpha: 0.5 }), x: 70, y: 20, width: 60, height: 60 },
        { action: 'drawPath', paint: line, path: { commands: wave } },
        { action: 'drawText', text: 'Tessel', offset: { x: 200, y: 85 }, style: style({ isBold: true }) },
        { action: 'restore' },
      ]),
    ),
    trial(
      'Hình của một phần tử',
      row([
        small,
        gap(16),
        action('Lấy hình', fetchPicture),
        drawn.picture && element('image', { type: 'MemoryImage', base64: drawn.picture, ...plainPicture }),
      ]),
    ),
  ]
}

const plainPicture = {
  width: 40,
  height: 40,
  fit: 'BoxFit.fill',
  repeat: 'ImageRepeat.noRepeat',
  filterQuality: 'FilterQuality.none',
}
