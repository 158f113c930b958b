import { expect, test } from 'vitest'
import { ApiClient } from '../../network/ApiClient'
import { DigitalSignModel } from '../../services/sign/DigitalSignModel'
import type { SignRepository } from '../../services/sign/SignRepository'
import { emptyFilter } from '../../services/sign/signListRequest'
import { registry } from '../../state/ServiceRegistry'
import { TextList } from './TextList'

registry.singleton(ApiClient, { ask: async () => [] } as unknown as ApiClient)

test.each([
  ['nothing has changed', [1, 2, 3], 3, [1, 2, 3], 3, false],
  ['a text has gone', [1, 2, 3], 3, [1, 3], 2, false],
  ['a text has come', [1, 2, 3], 3, [1, 2, 3, 4], 4, true],
  ['another text has replaced one, and all were shown', [1, 2, 3], 3, [1, 3, 4], 3, true],
  ['a text has gone, and the next one has moved up', [1, 2, 3], 9, [1, 3, 4], 8, false],
  ['another text has come first, and not all were shown', [1, 2, 3], 9, [8, 1, 2], 9, true],
  ['a text has another title', [1, 2, 3], 3, [1, -2, 3], 3, true],
])('a list knows whether it has grown when %s', async (_, shown, total, now, present, hasGrown) => {
  const pageOf = (ids: readonly number[], total: number) => ({
    rows: ids.map((id) => new DigitalSignModel({ textId: Math.abs(id), title: `${id}` })),
    total,
  })
  const answers = [pageOf(shown, total), pageOf(now, present)]
  const repository = { getSignHomeList: async () => answers.shift() } as unknown as SignRepository
  const list = new TextList(
    { tabId: 7, states: [-10], mediaType: 5, keyword: '', filter: emptyFilter },
    repository,
  )
  await list.search.requested()
  expect(await list.growth()()).toBe(hasGrown)
})
