import type { Credentials } from './signIn'

/**
 * Name and password of a link "?username=…&password=…" that opened the application. They leave the address at
 * once, before it reaches a server, the history or a log.
 */
export function takeSignInLink(): Credentials | undefined {
  const address = new URL(window.location.href)
  const [userName, password] = ['username', 'password'].map((name) => {
    const value = address.searchParams.get(name) ?? ''
    address.searchParams.delete(name)
    return value
  }) as [string, string]
  if (address.href !== window.location.href) history.replaceState(history.state, '', address)
  return userName && password ? { userName, password } : undefined
}
