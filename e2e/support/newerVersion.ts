import type { Route } from 'playwright-core'

/** Answers with the page of a newer version: `page.route(page.url(), newerVersion)`. */
export async function newerVersion(route: Route) {
  const response = await route.fetch()
  const body = (await response.text()).replace('/index-', '/index-newer-')
  await route.fulfill({ response, body })
}
