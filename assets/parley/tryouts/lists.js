tryOutPages.lists = () => {
  const tile = (name, fill = '#ffffff') => box({ fill, radius: 8 }, centre(text(name, { maxLines: 1 })))
  const line = (index) =>
    element(
      'padding',
      { key: index, padding: 'EdgeInsets(12, 4, 12, 4)' },
      sized(undefined, 44, tile(`Dòng ${index + 1}`)),
    )
  const many = (count, make) => Array.from({ length: count }, (_, index) => make(index))
  const start = { dragStartBehavior: 'DragStartBehavior.start' }
  const heading = (title, isPinned) =>
    element(
      'sliver_persistent_header',
      { pinned: isPinned },
      {
        ...sized(undefined, 40, box({ fill: '#e8e9fb' }, centre(text(title, { isBold: true })))),
        constraints: { w: 300, h: 40 },
      },
    )
  const grid = (type, more) => ({ type: `SliverGridDelegateWith${type}`, ...more })
  const slivers = [
    heading('Đứng yên', true),
    element('sliver_list', {}, many(4, line)),
    heading('Cũng đứng yên', true),
    element(
      'sliver_grid',
      {
        gridDelegate: grid('FixedCrossAxisCount', {
          crossAxisCount: 3,
          mainAxisSpacing: decimal(8),
          crossAxisSpacing: decimal(8),
          childAspectRatio: decimal(2),
        }),
        delegate: {},
      },
      many(9, (index) => tile(`Ô ${index + 1}`, '#fff3e0')),
    ),
    heading('Trôi đi', false),
    element('sliver_list', {}, many(300, line)),
  ]
  const view = {
    scrollDirection: 'Axis.vertical',
    reverse: false,
    shrinkWrap: false,
    ...start,
  }
  return [
    trial(
      'Nhiều phần trong một khung cuộn',
      sized(undefined, 300, element('custom_scroll_view', view, slivers)),
    ),
    trial(
      'Lưới, mỗi ô rộng nhất 100',
      element(
        'grid_view',
        {
          ...start,
          shrinkWrap: true,
          gridDelegate: grid('MaxCrossAxisExtent', {
            maxCrossAxisExtent: 100,
            mainAxisSpacing: 8,
            crossAxisSpacing: 8,
          }),
        },
        many(6, (index) => tile(`${index + 1}`)),
      ),
    ),
    trial(
      'Lưới kiểu lạ: hai cột vuông',
      element(
        'grid_view',
        { ...start, shrinkWrap: true, gridDelegate: {} },
        many(2, (index) => tile(`Vuông ${index + 1}`)),
      ),
    ),
    trial(
      'Ngang',
      sized(
        undefined,
        56,
        element(
          'list_view',
          { ...start, scrollDirection: 'Axis.horizontal', itemExtent: 120 },
          many(12, (index) => padded(4, tile(`Cột ${index + 1}`))),
        ),
      ),
    ),
    trial(
      'Dài',
      action('5.000 dòng', () => push(() => longList)),
    ),
  ]
}

const longList = scaffold({
  header: header('5.000 dòng'),
  body: element(
    'list_view',
    { dragStartBehavior: 'DragStartBehavior.start' },
    Array.from({ length: 5000 }, (_, index) =>
      element(
        'padding',
        { key: index, padding: 'EdgeInsets(12, 4, 12, 4)' },
        box(
          { fill: '#ffffff', radius: 8 },
          padded(
            12,
            row([
              text(`Dòng ${index + 1}`, { isBold: true }),
              gap(8),
              fill(text('Văn bản khẩn được chuyển ngay sau khi ký và theo dõi', { maxLines: 1 })),
              chip('Mới', kinds.opinion),
            ]),
          ),
        ),
      ),
    ),
  ),
})
