import { expect, test } from 'vitest'
import { DashboardReportController } from '../src/features/dashboard/pictures/DashboardReportController'
import type { DashboardReportAttachment } from '../src/services/dashboard/DashboardReportAttachment'
import type { DashboardReportCatalogue } from '../src/services/dashboard/DashboardReportCatalogue'
import { startTestBank } from './testBank'

const bank = startTestBank()

async function openReports() {
  await bank.signIn('hung.dinh')
  const controller = new DashboardReportController()
  await controller.loadRequested()
  return controller
}

/** Chooses a level or a period, like a tap in the filter. */
function choose(controller: DashboardReportController, name: string) {
  const { destOrganizations, dashboardGroups } = controller.catalogue.state.value as DashboardReportCatalogue
  const level = destOrganizations.find((option) => option.name === name)
  const period = dashboardGroups.find((option) => option.groupName === name)
  if (level) controller.levelChosen(level)
  if (period) controller.periodChosen(period)
}

const searches = async () =>
  (await bank.requests('dashboard/v1.0/search')).map(({ body }) => JSON.stringify(body))

test('reports load page by page, and further pages use the filter of the last search', async () => {
  const controller = await openReports()
  while (controller.reports.state.hasMore) await controller.reports.loadMore()
  expect(controller.reports.state.rows).toHaveLength(35)

  choose(controller, 'Khối và chi nhánh')
  choose(controller, 'Báo cáo tháng')
  controller.monthChosen(new Date(2024, 2, 5))
  await controller.searchRequested()
  // This choice only counts after the next search.
  choose(controller, 'Hội đồng Quản trị')
  await controller.reports.loadMore()
  expect(controller.reports.state).toMatchObject({ total: 12, hasMore: false })
  const filter =
    '{"destOrganizationId":3,"dashboardGroupId":2,"dashboardTypes":[-1],"reportDate":"03/2024","startRecord"'
  expect((await searches()).slice(-2)).toEqual([`${filter}:0,"pageSize":10}`, `${filter}:10,"pageSize":10}`])

  await controller.filterReset()
  expect((await searches()).at(-1)).toBe((await searches())[0])
})

test('another period begins with all types, and is searched with its own form of date', async () => {
  const controller = await openReports()
  choose(controller, 'Báo cáo tháng')
  controller.monthChosen(new Date(2024, 1, 29))
  controller.typeTicked(-1, false)
  choose(controller, 'Báo cáo ngày')
  await controller.searchRequested()
  controller.dayChosen(new Date(2024, 2, 4))
  await controller.searchRequested()
  expect((await searches()).slice(1)).toEqual([
    expect.stringContaining('"dashboardTypes":[-1],"reportDate":""'),
    expect.stringContaining('"dashboardTypes":[-1],"reportDate":"04/03/2024"'),
  ])
  expect(controller.reports.state.rows).toHaveLength(3)
})

test('a picture is loaded only once, unless that has failed', async () => {
  const controller = await openReports()
  const [first, second] = controller.reports.state.rows as [
    DashboardReportAttachment,
    DashboardReportAttachment,
  ]
  const pictureOf = ({ id }: DashboardReportAttachment) => controller.state.pictures.get(id)

  await Promise.all([controller.pictureNeeded(first), controller.pictureNeeded(first)])
  expect(pictureOf(first)).toMatch(/^data:image\/svg\+xml;base64,/)

  await bank.replies({ path: 'dashboard/v1.0/attachment', status: 500 })
  await controller.pictureNeeded(second)
  expect(pictureOf(second)).toBe('')
  const bare = JSON.stringify({ attachmentId: 1, strData: 'iVBORw0K' })
  await bank.replies({ path: 'dashboard/v1.0/attachment', reply: { errorCode: '000', data: bare } })
  await controller.pictureNeeded(second)
  await controller.pictureNeeded(second)
  expect(pictureOf(second)).toBe('data:image/png;base64,iVBORw0K')

  const sent = await bank.requests('dashboard/v1.0/attachment')
  expect(sent.map(({ body }) => body)).toEqual([first, second, second].map((report) => report.toJson()))
  expect(sent[0]?.base).toBe('BASE_URL_FILE')
})

test('people can repeat what has failed to load', async () => {
  await bank.replies({ path: 'dashboard/v1.0/init-data', status: 500 })
  const withoutType = JSON.stringify([{ id: 1, attachSize: 1 }])
  await bank.replies({ path: 'dashboard/v1.0/search', reply: { errorCode: '000', data: withoutType } })
  const controller = await openReports()
  expect(controller.reports.state.status).toBe('failed')
  expect(controller.catalogue.state.status).toBe('failed')
  await controller.loadRequested()
  expect(controller.reports.state.rows).toHaveLength(10)
  expect(controller.catalogue.state.value?.destOrganizations).toHaveLength(3)
})
