import type { Call, Calls } from '../Call'
import type { Person } from '../data/Person'

export const parameterCalls: Calls = {
  'sys/v1.0/parameters/find-by-codes': ({ body: codes }: Call<readonly string[]>) =>
    parameters.filter(({ code }) => codes.includes(code)),
}

/** Whether the person may see the bank's leaders and their meetings. */
export const seesBankLeaders = ({ roles }: Person) => roles.some(({ code }) => leaderViewers.includes(code))

const leaderViewers: readonly string[] = ['LDDV', 'TTDV']

const parameters = [
  {
    systemParameterid: 1,
    code: 'CODE_SYS_ROLE_LDNH',
    name: 'Chức danh được xem lịch lãnh đạo ngân hàng',
    value: leaderViewers.join(','),
  },
]
