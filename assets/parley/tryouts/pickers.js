let pickedLast = 'Chưa chọn'

tryOutPages.pickers = () => {
  const hear = (name) => (value) => {
    pickedLast = `${name}: ${JSON.stringify(value)}`
    update()
  }
  const opener = (name, label, more) => element(name, more, pill(label))
  const words = {
    cancelText: 'Hủy',
    confirmText: 'Chọn',
    cancelStyle: style({ size: 16 }),
    confirmStyle: style({ size: 16, colour: brand, isBold: true }),
  }
  const ask = async () => {
    const answered = answer('date_cupertino_picker_callback77')
    tell('show_date_picker', { time_code: '77', defaultValue: '2024-05-05', topRadius: 16, ...words })
    hear('Tấm trượt')(await answered)
  }
  const units = [
    { label: 'Hà Nội', subItems: [{ label: 'Ba Đình' }, { label: 'Cầu Giấy' }] },
    { label: 'Đà Nẵng', subItems: [{ label: 'Hải Châu' }] },
  ]
  return [
    trial('Kết quả', text(pickedLast)),
    trial(
      'Lịch',
      opener('mp_date_picker', 'Chọn ngày', { defaultValue: '2024-2-30', callbackResult: hear('Lịch') }),
    ),
    trial(
      'Bánh xe',
      row([
        action('Ngày của ứng dụng', ask),
        opener('mp_date_cupertino_picker', 'Ngày và giờ', {
          ...words,
          mode: 'dateAndTime',
          defaultValue: '2024-05-05 08:30',
          callbackChange: hear('Bánh xe'),
          callbackCancel: hear('Hủy'),
        }),
      ]),
    ),
    trial(
      'Một trong ba',
      opener('mp_picker', 'Chọn mức', {
        items: ['Thấp', 'Vừa', 'Cao'].map((label) => ({ label })),
        callbackResult: hear('Mức'),
      }),
    ),
    trial('Từng bước', opener('mp_picker', 'Chọn quận', { items: units, callbackResult: hear('Quận') })),
    trial(
      'Từ ngày đến ngày',
      element('calendar_date_picker_2', {
        config: { calendarType: 'range', centerAlignModePicker: true },
        displayedMonthDate: Date.UTC(2024, 4, 5),
        value: JSON.stringify([Date.UTC(2024, 4, 6), Date.UTC(2024, 4, 9)]),
        onValueChanged: hear('Các ngày'),
        onDisplayedMonthChanged: hear('Tháng'),
      }),
    ),
  ]
}
