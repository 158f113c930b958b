let heardOfButton = 'Chưa bấm'

tryOutPages.buttons = () => {
  const hear = (name) => () => {
    heardOfButton = name
    update()
  }
  const button = (widgetName, label, look, more) =>
    element(
      'button_style_button',
      {
        widgetName: `_${widgetName}PlatformView`.replace('TextButtonPlatform', 'TextButtonPlatForm'),
        enabled: true,
        onPressed: hear(`Đã bấm "${label}"`),
        onLongPress: hear(`Đã giữ "${label}"`),
        ...more,
      },
      text(label, { isBold: true, colour: '#ffffff', ...look }),
    )
  const blue = { colour: brand }
  const green = {
    type: 'ElevatedButton',
    textStyle: style(),
    foregroundColor: colour('#ffffff'),
    backgroundColor: colour('#237804'),
    disabledBackgroundColor: colour('#d2d2d2'),
    shadowColor: colour('#15113240'),
    elevation: 2,
    padding: 'EdgeInsets(24, 12, 24, 12)',
    shape: {
      type: 'StadiumBorder',
      borderSide: { width: 0 },
      borderRadius: 'BorderRadius.circular(0)',
    },
  }
  const general = {
    backgroundColor: `MaterialStatePropertyAll(${colour('#fff3e0')})`,
    side: JSON.stringify({ color: colour('#b45309'), width: 1.5, style: 'solid' }),
    minimumSize: 'Size(160, 48)',
  }
  return [
    trial('Kết quả', text(heardOfButton)),
    trial(
      'Ba loại nút',
      row([
        button('ElevatedButton', 'Nổi'),
        gap(8),
        button('TextButton', 'Phẳng', blue),
        gap(8),
        button('OutlinedButton', 'Viền', blue),
      ]),
    ),
    trial('Không dùng được', button('ElevatedButton', 'Khóa', {}, { enabled: false })),
    trial(
      'Kiểu riêng',
      row([
        button('ElevatedButton', 'Đồng ý', {}, { style: green }),
        gap(8),
        button('OutlinedButton', 'Xem lại', { colour: '#b45309' }, { style: general }),
      ]),
    ),
    trial('Tên lạ: không có nút', button('Other', 'Không thấy')),
  ]
}
