tryOutPages.storage = () => {
  const store = (value) => () => {
    if (value === undefined) wx.removeStorageSync('note')
    else wx.setStorageSync('note', value)
    update()
  }
  return [
    trial('Đang lưu', text(JSON.stringify(wx.getStorageSync('note')) ?? 'Chưa có gì', { isBold: true })),
    trial('Chữ: còn sau khi mở lại', action('Lưu a"b!@#c', store('a"b!@#c'))),
    trial('Số: chỉ trong lần chạy này', action('Lưu 7', store(7))),
    trial('Xóa', action('Xóa', store(undefined))),
  ]
}
