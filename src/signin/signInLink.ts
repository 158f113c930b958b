import type { Credentials } from './signIn'

/**
 * Name and password of a link "?username=…&password=…" that opened the application. They leave the address at
 * once, before it reaches a server, the history or a log.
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
