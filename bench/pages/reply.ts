import { cbc } from '@noble/ciphers/aes.js'
import { hexToBytes, utf8ToBytes } from '@noble/ciphers/utils.js'
import { PageDataCommon } from '../../src/models/paging'
import { Employee, SysOrganization, SysRole, UserRole } from '../../src/models/UserInfo'
import { ApiClient } from '../../src/network/ApiClient'
import { CryptoHelper } from '../../src/network/CryptoHelper'
import { readEnv } from '../../src/platform/configuration'
import { SessionStore } from '../../src/state/Session'

const [key, iv] = ['0123456789abcdef', 'fedcba9876543210']
const rows = Array.from({ length: 5000 }, (_, id) =>
  new UserRole({
    userRoleId: id,
    position: 'Chuyên viên phân tích nghiệp vụ',
    sysRole: new SysRole({ sysRoleId: id, code: 'NV', name: 'Nhân viên' }),
    sysUser: new Employee({ employeeId: id, fullName: 'Bạch An Na', email: `na.${id}@bank.example` }),
    sysOrganization: new SysOrganization({
      sysOrganizationId: id,
      path: `/1/8497/${id}`,
      name: 'Ban Kế hoạch',
    }),
  }).toJson(),
)
const data = CryptoHelper.aesEncryptToHex(JSON.stringify({ content: rows }), key, iv)
const reply = JSON.stringify({ errorCode: '000', isSecurity: true, message: '', data })

readEnv('BASE_URL_SIGN=https://bank.example/')
Object.assign(SessionStore.current, { sessionKey: key, sessionIv: iv })
window.fetch = async () => new Response(reply)
const client = new ApiClient()

/** Converts a reply to records, in the same way as the application converts every reply. */
async function toRecords() {
  const page = PageDataCommon.fromJson(await client.ask('sign-remote-ca/v1.0/certificate'))
  return UserRole.listFromJson(page.content)
}

async function bare() {
  const envelope = JSON.parse(await (await fetch('')).text())
  const bytes = cbc(utf8ToBytes(key), utf8ToBytes(iv)).decrypt(hexToBytes(envelope.data))
  return JSON.parse(new TextDecoder().decode(bytes)).content
}

async function timeOf(run: () => Promise<readonly unknown[]>) {
  const start = performance.now()
  const { length } = await run()
  if (length !== rows.length) throw new Error(`${length} rows came`)
  return performance.now() - start
}

window.timeReply = async () => ({ time: await timeOf(toRecords), limit: await timeOf(bare) })

declare global {
  interface Window {
    timeReply(): Promise<{ time: number; limit: number }>
  }
}
