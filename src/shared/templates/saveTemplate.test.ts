import { expect, test, vi } from 'vitest'
import { ApiClient } from '../../network/ApiClient'
import { RequestException } from '../../network/RequestException'
import { registry } from '../../state/ServiceRegistry'
import { toasts } from '../../ui_kit/toasts/toasts'
import { saveTemplate } from './saveTemplate'

test('after a lost answer the template is looked for on all pages, and never saved twice', async () => {
  const show = vi.spyOn(toasts, 'show').mockReturnValue(0)
  const stored = Array.from({ length: 1000 }, (_, tempId) => ({ tempId, name: 'Đồng ý.' }))
  const added = vi.fn()
  let isOffline = true
  registry.singleton(ApiClient, {
    async ask(path: string, { name }: { name: string }, options: { query: { page: number; size: number } }) {
      if (path === 'document/v1.0/add-template') {
        added(name)
        stored.push({ tempId: stored.length, name })
        throw new RequestException(0, '', null)
      }
      if (isOffline) throw new RequestException(0, '', null)
      const { page, size } = options.query
      return { content: stored.slice(page * size, (page + 1) * size) }
    },
  } as unknown as ApiClient)

  await saveTemplate('Nhất trí.', 0)
  isOffline = false
  await saveTemplate('Nhất trí.', 0)
  expect(added).toHaveBeenCalledOnce()
  expect(show.mock.calls.map(([{ look }]) => look)).toEqual(['error', 'success'])
})
