import { expect, test } from 'vitest'
import { statusFilters, textFilterCatalog } from '../src/services/documents/filterCatalogs'
import { signIn } from '../src/signin/signIn'
import { SessionStore } from '../src/state/Session'
import { practicePassword } from './data/practicePeople'
import { startTestBank } from './testBank'

const bank = startTestBank()

test('a sign-in goes step by step: password, key, person, and then all the rest', async () => {
  const session = await bank.signIn(' Anna.B ')
  expect(session).toMatchObject({
    userName: ' Anna.B ',
    loginScreenShowing: false,
    user: { employeeId: 1001, fullName: 'Bạch An Na' },
    profileImage: { userId: 1001 },
    approvalBatchSize: 20,
    multiSignBatchSize: 25,
    unreadTotal: 2,
  })
  expect(textFilterCatalog().state.value?.areas[0]?.areaId).toBe(-1)
  expect(statusFilters().state.value?.statusDocument).toHaveLength(6)
  const [login, key, info, ...others] = await bank.requests()
  expect(login).toMatchObject({
    path: 'public/auth/v1.0/login',
    headers: { 'x-qx-user': 'anna.b', 'cache-control': 'no-cache' },
    body: { data: { username: 'anna.b', password: 'practice' }, realm: 'internal', pkey: '1' },
  })
  expect(login?.headers).not.toHaveProperty('authorization')
  expect(key?.path).toBe('auth/v1.0/get-public-key')
  expect(info).toMatchObject({ path: 'user/v4.0/info', body: { loginName: 'anna.b', deviceName: '' } })
  expect(others.map(({ path, body }) => `${path} ${JSON.stringify(body)}`)).toEqual(
    expect.arrayContaining([
      'sign/v1.0/text/filter 0',
      'text/v1.0/web/text/filter 6',
      'document/v1.0/filter null',
      'category/v1.0/find-by-type-code "MULTIPLE_SIGN"',
      'user/v1.0/detail-user null',
    ]),
  )
})

test.each([
  ['anna.b', { accountType: 'bank', roleLevel: 'UserRoles.nv', isTgd: false, isSignUq: false }],
  ['thuy.vu', { roleLevel: 'UserRoles.vt', isVtManager: false, profileImage: null }],
  ['quan.trinh', { roleLevel: 'UserRoles.tl', hasTgdLeader: true, isTgd: false }],
  ['hanh.ta', { roleLevel: 'UserRoles.tl', isVtManager: true, hasTgdLeader: false }],
  ['hung.dinh', { roleLevel: 'UserRoles.lddv', hasAssistants: true }],
  ['tung.mac', { roleLevel: 'UserRoles.lddv', hasAssistants: false }],
  ['minh.hoang', { isTgd: true, isSignUq: false }],
  ['phuong.do', { isTgd: false, isSignUq: true }],
  ['mai.duong', { canViewVacationWork: true }],
  ['tam.ly', { canViewVacationWork: false }],
  ['lan.tran.mic', { accountType: 'mic' }],
  ['son.vo.amc', { accountType: 'amc' }],
  ['member\\nam.le', { accountType: 'member' }],
])('the rights of %s are known after the sign-in', async (userName, expected) => {
  expect(await bank.signIn(userName)).toMatchObject(expected)
})

test('a member signs in by name and realm, and has no counters in the sibling product', async () => {
  await bank.signIn('member\\nam.le')
  const [login] = await bank.requests()
  expect(login?.body).toMatchObject({ data: { username: 'nam.le' }, realm: 'member' })
  expect(await bank.requests('user/v1.0/detail-user')).toEqual([])
})

const category = 'category/v1.0/find-by-type-code'

test.each([
  ['the password is wrong', () => bank.signIn('anna.b', 'guess'), { code: '401' }],
  ['the name is not known', () => bank.signIn('nobody'), { code: '401' }],
  ['the name belongs to the other realm', () => bank.signIn('member\\anna.b'), { code: '401' }],
  ['the account is locked', () => bank.signIn('khoa.dang'), { code: '403' }],
  ['the name has Vietnamese letters', () => bank.signIn('thủy.vũ'), { code: '401' }],
  [
    'the reply has a numeric code',
    { path: 'public/auth/v1.0/login', status: 500, reply: { errorCode: '100' } },
    { code: '100' },
  ],
  [
    'its code is no number',
    { path: 'public/auth/v1.0/login', status: 500, reply: { errorCode: 'ABC' } },
    { code: '500' },
  ],
  ['there is no token', { path: 'public/auth/v1.0/login', reply: {} }, { name: 'RecordError' }],
  [
    'there is no key',
    { path: 'auth/v1.0/get-public-key', reply: { errorCode: '000', data: {} } },
    { message: 'Cannot object' },
  ],
  [
    'the person is refused',
    { path: 'user/v4.0/info', reply: { errorCode: '999', message: 'Khoa' } },
    { code: '999', message: 'Khoa' },
  ],
  [
    "the next page can't be loaded",
    () =>
      signIn({ userName: 'anna.b', password: practicePassword }, () => Promise.reject(new Error('offline'))),
    { message: 'offline' },
  ],
  ['a category is refused', { path: category, reply: { errorCode: '1' } }, { message: 'Error' }],
])('nobody is signed in when %s', async (_, attempt, error) => {
  if (typeof attempt !== 'function') await bank.replies(attempt)
  await expect(typeof attempt === 'function' ? attempt() : bank.signIn('anna.b')).rejects.toMatchObject(error)
  expect(SessionStore.current).toMatchObject({ accessToken: '', userName: '', password: '', sessionKey: '' })
})

test('document lists load their filters again if that has failed', async () => {
  await bank.replies({ path: 'document/v1.0/filter', status: 500 })
  expect(await bank.signIn('anna.b')).toMatchObject({ approvalBatchSize: 20 })
  expect(await statusFilters().show()).toBe(true)
})

test('settings of the bank that should be numbers, but are not, are ignored', async () => {
  const item = { sysCatType: {}, value: 'twenty' }
  const data = JSON.stringify([
    { ...item, code: 'SIZE_APPROVAL' },
    { ...item, code: 'SIZE_APPROVAL_MULTIPLE_SIGN_VTCA' },
  ])
  await bank.replies({ path: category, reply: { errorCode: '000', data }, times: 4 })
  expect(await bank.signIn('minh.hoang')).toMatchObject({
    isTgd: false,
    approvalBatchSize: null,
    multiSignBatchSize: 30,
  })
})
