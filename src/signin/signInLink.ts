import type { Credentials } from './signIn'

/**
 * Returns name and password from a link "?username=…&password=…" that has opened the application. Both are removed from
 * the address at once, so that they don't stay in the browser's history. The web server has seen them already, in the
 * request for the page.
 */
export function takeSignInLink(): Credentials | undefined {
  const address = new URL(location.href)
  const userName = address.searchParams.get('username')
  const password = address.searchParams.get('password')
  if (userName === null && password === null) return undefined
  address.searchParams.delete('username')
  address.searchParams.delete('password')
  history.replaceState(history.state, '', address)
  return userName && password ? { userName, password } : undefined
}
