import type { Call, Calls } from '../Call'

export const parameterCalls: Calls = {
  'sys/v1.0/parameters/find-by-codes': ({ body: codes }: Call<readonly string[]>) =>
    parameters.filter(({ code }) => codes.includes(code)),
}

const parameters = [
  {
    systemParameterid: 1,
    code: 'CODE_SYS_ROLE_LDNH',
    name: 'Chức danh được xem lịch lãnh đạo ngân hàng',
    value: 'LDDV,TTDV',
  },
]
