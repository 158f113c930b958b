let actionAnswer = 'Chưa hỏi'

tryOutPages.actions = () => {
  const ask =
    (type, message, answerType = type) =>
    async () => {
      const answered = answer(answerType)
      tell(type, message)
      actionAnswer = JSON.stringify(await answered)
      update()
    }
  const notice = (status, more) => () =>
    tell('show_flush_bar', { flushBarStatus: `FlushbarType.${status}`, ...more })
  const permission = (action, type) =>
    ask('permision_handler', { action, permision_type: `Permission.${type}`, time_stamp: 5 })
  const pick = (action) =>
    ask('image_picker', { action, imageQuality: 80, sentTime: 6 }, 'image_picker_callback')
  return [
    trial('Trả lời', text(actionAnswer)),
    trial(
      'Thông báo',
      row([
        action('Xong', notice('SUCCESS', { messageText: 'Đã lưu', titleColor: 0xff151132, duration: 4 })),
        action(
          'Lỗi',
          notice('ERROR', {
            messageText: 'Chưa lưu được',
            titleColor: 0xff151132,
            flushBarPosition: 'FlushbarPosition.TOP',
          }),
        ),
      ]),
    ),
    trial(
      'Quyền',
      row([
        action('Máy ảnh', permission('status', 'camera')),
        action('Danh bạ', permission('isGranted', 'contacts')),
      ]),
    ),
    trial('Hình', row([action('Chọn hình', pick('pick_image_from_gallery')), action('Cách lạ', pick('x'))])),
    trial(
      'Thư mục',
      action('Thư mục tạm', ask('path_provider', { action: 'getTemporaryPath', time_stamp: 7 })),
    ),
  ]
}
