import { join } from 'node:path'
import { practicePassword } from '../../practice_bank/data/practicePeople.ts'
import type { startWebKit } from '../../tooling/webkit.ts'

/**
 * Walks through the application: signs in, picks a picture in a mini-program, filters a list, reads a PDF and signs a
 * text. Throws an error if a step doesn't work.
 */
export async function signText({ webkit, address, output }: Journey) {
  await webkit.resize({ width: 447, height: 844 })
  await webkit.open(address)
  await webkit.type('Tên đăng nhập', 'phuong.do')
  await webkit.type('Mật khẩu', practicePassword)
  await webkit.tap('Đăng nhập')

  // Parley is a mini-program. This checks that its script runs, which happens in a frame of its own.
  await webkit.tap('Parley')
  await webkit.sees('Mong có lịch làm việc linh hoạt hơn')

  // The script asks for a picture some time after the tap. The driver closes the browser's window for it at once.
  await webkit.tap('Mục lục')
  await webkit.tap('Việc ứng dụng làm hộ')
  await webkit.tap('Chọn hình')
  await webkit.reads('{"result":"[]","sentTime":6}')
  await webkit.tap('Quay lại')

  await webkit.tap('Ký điện tử')
  await webkit.tap('Bộ lọc')
  await webkit.tap('Hỏa tốc')
  await webkit.tap('Xác nhận')
  await webkit.sees('Chờ ký (4)')

  await webkit.tap('9001 -')
  await webkit.tap('Tờ trình nâng cấp hệ thống.pdf')
  await webkit.sees('Trang 1')
  // Screen readers need the text of the page.
  await webkit.reads('Người ký chịu trách nhiệm về nội dung')
  const isUpright = await webkit.run((name) => {
    const tab = [...document.querySelectorAll('button')].find((button) => button.textContent === name)
    return tab && tab.offsetHeight > tab.offsetWidth
  }, 'Danh sách tệp')
  if (!isUpright) throw new Error('The tab at the side of a file does not stand upright.')
  await webkit.picture(join(output, 'file.png'))
  await webkit.tap('Quay lại')

  await webkit.tap('Ký duyệt')
  await webkit.tap('Đồng ý')
  await webkit.picture(join(output, 'form.png'))
  await webkit.tap('Ký duyệt')
  await webkit.sees('Chờ ký (3)')
}

interface Journey {
  webkit: Awaited<ReturnType<typeof startWebKit>>
  address: string
  /** The folder for the pictures that are taken on the way. */
  output: string
}
