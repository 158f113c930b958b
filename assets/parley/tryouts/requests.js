let outcome = 'Chưa gửi'

tryOutPages.requests = () => {
  const tellOf = (name) => (value) => {
    outcome = `${name}: ${JSON.stringify(value)?.slice(0, 200)}`
    update()
  }
  const send = async (path) => {
    outcome = 'Đang gửi'
    update()
    const url = `${await service}${path}`
    return wx.request({ url, header: ownHeaders, success: tellOf('success'), fail: tellOf('fail') })
  }
  return [
    trial('Kết quả', text(outcome)),
    trial(
      'Lấy nội dung số 12',
      action('Gửi', () => send('parley/v1.0/items?id=12')),
    ),
    trial(
      'Gửi rồi hủy ngay',
      action('Gửi và hủy', async () => {
        const call = await send('parley/v1.0/items?id=13')
        call.abort()
        outcome = 'Đã hủy'
        update()
      }),
    ),
  ]
}
