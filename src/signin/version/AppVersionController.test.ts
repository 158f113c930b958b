import { beforeEach, expect, test, vi } from 'vitest'
import { Logger } from '../../platform/Logger'
import { AppVersionModel, AppVersionRepository } from '../../services/version/AppVersionRepository'
import { AppVersionController } from './AppVersionController'

beforeEach(() => {
  vi.stubGlobal('navigator', { userAgent: 'Android' })
  vi.spyOn(Logger, 'error').mockReturnValue()
})

const check = async (installed: string, latest: Promise<AppVersionModel>, ...cancelled: Promise<never>[]) => {
  const versions = new AppVersionRepository({} as never)
  const answers = vi.spyOn(versions, 'currentVersion').mockReturnValue(latest)
  for (const answer of cancelled) answers.mockReturnValueOnce(answer)
  const controller = new AppVersionController(versions, installed)
  const notices: string[] = []
  controller.onNotice((notice) => notices.push(notice))
  await controller.checkRequested()
  expect(versions.currentVersion).toHaveBeenCalledWith('mobileAndroid', installed, expect.anything())
  return { ...controller.state, opensNotice: notices.length > 0 }
}

test.each([
  { installed: '1.2.9', versionName: '1.3.0', isUpdate: 1, hasNewer: true, opensNotice: true },
  { installed: '1.2.9', versionName: '1.3.0', isUpdate: 0, hasNewer: true, opensNotice: false },
  { installed: '1.10.0', versionName: '1.9.9', isUpdate: 1, hasNewer: false, opensNotice: false },
  { installed: '1.2.9', versionName: '2.0-beta', isUpdate: 1, hasNewer: false, opensNotice: false },
])('with $installed installed and $versionName published', async ({ installed, ...expected }) => {
  const { versionName, isUpdate, ...state } = expected
  const latest = Promise.resolve(new AppVersionModel({ versionName, isUpdate }))
  expect(await check(installed, latest)).toMatchObject({ status: 'success', ...state })
})

test('without an answer the status stays `loading`', async () => {
  expect(await check('1.0.0', Promise.reject(new Error('offline')))).toMatchObject({
    status: 'loading',
    opensNotice: false,
  })
})

test('if a sign-in cancels the call, it is repeated', async () => {
  const latest = Promise.resolve(new AppVersionModel({ versionName: '2.0.0', isUpdate: 1 }))
  const cancelled = Promise.reject(new DOMException('The session has ended', 'AbortError'))
  expect(await check('1.0.0', latest, cancelled)).toMatchObject({ opensNotice: true })
})
