let taps = 0

tryOutPages.texts = () => {
  const span = (words, look, more) => element('text_span', { text: words, style: style(look), ...more })
  const paragraph = (spans, more) =>
    element(
      'rich_text',
      {
        overflow: 'TextOverflow.ellipsis',
        textWidthBasis: 'TextWidthBasis.parent',
        textHeightBehavior: {},
        ...more,
      },
      spans,
    )
  const onTap = () => {
    taps++
    update()
  }
  const raster = { repeat: 'ImageRepeat.noRepeat', filterQuality: 'FilterQuality.low', width: 72, height: 72 }
  const missing = element(
    'decorated_box',
    { color: colour('#ffe8e7') },
    sized(72, 72, centre(text('hỏng', { size: 12 }))),
  )
  return [
    trial(
      'Đoạn văn nhiều kiểu chữ',
      paragraph([
        span('Kính gửi '),
        span('các đơn vị', { isBold: true }),
        span(', hạn góp ý là '),
        span('thứ Sáu', { colour: '#cf1322', decoration: 'TextDecoration.underline' }),
        span('. '),
        span(
          `Xem chi tiết (${taps})`,
          { colour: brand, isBold: true },
          { onTap, onTap_el: onTap, onTap_span: 5 },
        ),
      ]),
    ),
    trial(
      'Cắt sau hai dòng',
      paragraph(
        [span('Mọi thay đổi phải được người đã ký đồng ý bằng văn bản trước khi phát hành. '.repeat(4))],
        {
          maxLines: 2,
        },
      ),
    ),
    trial(
      'Rộng bằng dòng dài nhất',
      box(
        { fill: '#e6f0ff', radius: 12 },
        padded(
          12,
          paragraph([span('Văn bản khẩn được chuyển ngay sau khi ký và theo dõi đến khi nhận.')], {
            textWidthBasis: 'TextWidthBasis.longestLine',
          }),
        ),
      ),
    ),
    trial(
      'Căn phải',
      sized('Infinity', undefined, paragraph([span('1.250.000 đồng')], { textAlign: 'TextAlign.right' })),
    ),
    trial(
      'Biểu tượng của phông chữ',
      element('icon', { icon: { codePoint: 0x2605 }, size: 32, color: colour('#efb214') }),
    ),
    trial(
      'Hình trong gói, hình có sẵn, hình hỏng',
      row([
        picture('icons/file.svg', 72),
        gap(12),
        element('image', {
          ...raster,
          type: 'MemoryImage',
          base64: dot,
          fit: 'BoxFit.fill',
          filterQuality: 'FilterQuality.none',
        }),
        gap(12),
        element('image', { ...raster, type: 'MemoryImage', base64: 'AAAA', errorBuilder: missing }),
      ]),
    ),
  ]
}

/** A picture of 2 × 2 pixels. */
const dot =
  'iVBORw0KGgoAAAANSUhEUgAAAAIAAAACCAIAAAD91JpzAAAAFklEQVR4nGP8z8DAwMDAxMDAwMDAAAANHQEDasKb6QAAAABJRU5ErkJggg=='
