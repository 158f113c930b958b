let answered = 'Chưa gọi'

tryOutPages.channels = () => {
  const call = (name, method, params) => async () => {
    answered = JSON.stringify(await channel(name, method, params)) ?? 'null'
    update()
  }
  const files = (method, params) => call('file_manager/mp', method, params)
  const note = { filePath: 'notes/a.txt' }
  return [
    trial('Trả lời', text(answered, { isBold: true })),
    trial(
      'Tệp',
      row([
        action('Ghi', files('writeFile', { ...note, data: 'Chào' })),
        action('Đọc', files('readFile', note)),
      ]),
      gap(8),
      row([
        action('Liệt kê', files('listDir', { filePath: '/mini-program' })),
        action('Đọc ../../x', files('readFile', { filePath: '../../x' })),
      ]),
    ),
    trial(
      'Thiết bị',
      row([
        action('Là Android?', call('platform_detection_method_channel', 'check_android_platform')),
        action('Cách lạ', call('platform_detection_method_channel', 'x')),
      ]),
    ),
    trial(
      'Liên hệ',
      action(
        'Gọi 1900 5454',
        call('phoneCallMethodChannel', 'phoneCallMethodChannel', { type: 'phone', phoneNumber: '19005454' }),
      ),
    ),
    trial(
      'Số chưa đọc',
      action('Báo 100', call('updateCountParley', 'updateCountParley', { countUnread: 100 })),
    ),
    trial(
      'Rời trang',
      action('Quay lại một bước', call('backNotifyMethodChannel', 'backNotifyMethodChannel')),
    ),
  ]
}
