load('write.js').then(update)

let titleChanges = 0
let typedPhone = ''
const ownWords = ownText('Xin chào')
const maskedWords = ownText()
const longWords = ownText()

tryOutPages.inputs = () => {
  if (typeof field === 'undefined') return []
  const mask = JSON.stringify([{ type: 'EasyMask', mask: JSON.stringify('(99) 9999-9999') }])
  const rename = () => {
    titleChanges++
    update()
  }
  const simple = {
    placeholder: 'Số điện thoại',
    maxLines: 1,
    keyboardType: { name: 'TextInputType.phone' },
    onChanged: ({ data }) => {
      typedPhone = data
      update()
    },
    onSubmitted: () => {},
    focusListener: () => {},
  }
  return [
    trial(`Tiêu đề đã đổi ${titleChanges} lần`, action('Đổi tiêu đề', rename)),
    trial(
      'Chữ của chương trình',
      field(ownWords, { label: 'Lời chào', maxLines: 1 }),
      gap(8),
      action('Đặt lại', () => ownWords.set('Xin chào')),
    ),
    trial(
      'Theo khuôn (99) 9999-9999',
      field(maskedWords, { label: 'Điện thoại', maxLines: 1, inputFormatters: mask }),
    ),
    trial('Nhiều dòng, tối đa ba', field(longWords, { label: 'Ghi chú', maxLines: 3 })),
    trial(`Ô đơn giản: ${typedPhone}`, element('editable_text', simple)),
  ]
}
