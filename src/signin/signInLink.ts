import type { Credentials } from './signIn'

/**
 * Returns name and password from a link "?username=…&password=…" that has opened the application. Both are removed from
 * the address at once, so that nobody sees or copies them there. But the browser's history and the web server have
 * recorded the whole link already.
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
