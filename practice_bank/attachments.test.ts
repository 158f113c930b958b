import { beforeEach, expect, test, vi } from 'vitest'
import { refusalOf } from '../src/network/refusalOf'
import { CommentFile } from '../src/services/files/CommentFile'
import { FileModel } from '../src/services/files/FileModel'
import { FileRepository } from '../src/services/files/FileRepository'
import { CommentAttachmentController } from '../src/shared/attachments/CommentAttachmentController'
import { LoadingOverlay } from '../src/ui_kit/busy/LoadingOverlay'
import { navigation } from '../src/ui_kit/navigator/NavigationService'
import { startTestBank } from './testBank'

vi.mock('../src/ui_kit/texts/LanguageController', async (original) => ({
  ...(await original<object>()),
  translate: (key: string) => key,
}))

const bank = startTestBank()
beforeEach(() => bank.signIn('anna.b'))

const picked = (name: string, size = 1) => new File([new Uint8Array(size)], name)
const photo = (number: number) => new CommentFile({ fileName: `Image_Android_${number}.jpg` })
const namesOf = ({ state }: CommentAttachmentController) => state.files.map(({ fileName }) => fileName)

test.each([
  ['after two', [photo(1), photo(2)], 0, [3, 4]],
  ['after two of which one was removed', [photo(1), photo(2)], 1, [3, 4]],
  ['after one with a higher number', [photo(7)], 0, [8, 9]],
])('new photos continue the numbers %s', async (_, files, removed, numbers) => {
  const controller = new CommentAttachmentController(files)
  for (const file of files.slice(0, removed)) controller.fileRemoved(file)
  await controller.filesPicked([picked('image_picker_1.jpg'), picked('image_picker_2.jpg')])
  const names = numbers.map((number) => `Image_Android_${number}.jpg`)
  expect(await bank.requests('file/v1.0/upload-scan')).toMatchObject([{ body: { files: names } }])
  expect(namesOf(controller)).toEqual([...names, ...files.slice(removed).map(({ fileName }) => fileName)])
})

test('a file of the same name is replaced when the person agrees', async () => {
  const controller = new CommentAttachmentController([photo(1)], 'uploadScanSecure')
  await controller.filesPicked([picked('a.pdf'), picked('b.pdf')])
  const [first] = controller.state.files
  void navigation.openPage(() => null)
  for (const isAgreed of [false, true]) {
    const question = vi.fn()
    const unfollow = navigation.subscribe(question)
    const adding = controller.filesPicked([picked('a.pdf', 2)])
    await expect.poll(() => question).toHaveBeenCalled()
    unfollow()
    navigation.state.layers.at(-1)?.close(isAgreed)
    await adding
    expect(controller.state.files.includes(first as CommentFile)).toBe(!isAgreed)
  }
  expect(namesOf(controller)).toEqual(['a.pdf', 'b.pdf', 'Image_Android_1.jpg'])
  expect(await bank.requests('file/v1.0/upload-scan-v1')).toHaveLength(2)
})

test('a file that is one byte too large is refused, and the others are uploaded', async () => {
  const controller = new CommentAttachmentController()
  await controller.filesPicked([picked('a.pdf', 10_485_760), picked('b.pdf', 10_485_759)])
  expect(bank.toasts()).toEqual(['upload_file_error! "a.pdf" capacity_exceeds_10mb'])
  expect(namesOf(controller)).toEqual(['b.pdf'])
})

test.each([
  ['the service gives no reason', { status: 500 }, 'upload_file_error!'],
  [
    'the service gives a reason',
    { status: 400, reply: { errorCode: '1', message: 'File có mã độc' } },
    'File có mã độc',
  ],
  ["its answer can't be read", { reply: 'OK' }, 'upload_file_error!'],
])('an upload fails, and %s', async (_, answer, message) => {
  await bank.replies({ path: 'file/v1.0/upload-scan', ...answer })
  const controller = new CommentAttachmentController([photo(1)])
  await controller.filesPicked([picked('a.pdf')])
  expect(bank.toasts()).toEqual([message])
  expect(namesOf(controller)).toEqual(['Image_Android_1.jpg'])
  await expect.poll(() => LoadingOverlay.state.message).toBeNull()
})

test.each([
  [200, { errorCode: '404', message: 'Không tìm thấy tệp' }],
  [203, { message: 'Tệp đã hết hạn' }],
  [403, { message: 'Đồng chí không có quyền xem tệp' }],
  [500, { errorCode: '500', message: 'Hệ thống gặp lỗi' }],
])(
  'if the file of a question is refused with status %i, the message of the service is kept',
  async (status, reply) => {
    await bank.replies({ path: 'file/v1.0/opinion/download', status, reply })
    const asked = new FileRepository().downloadOpinionFile(new FileModel({ filesCommentSignId: 7 }), {})
    expect(refusalOf(await asked.catch((error) => error))?.message).toBe(reply.message)
  },
)
