import { expect, it } from 'vitest'
import { ServiceRegistry } from './ServiceRegistry'

class Client {}
class Navigation {}

it('returns the same singleton each time, but a new instance from a factory', () => {
  const registry = new ServiceRegistry()
  const navigation = new Navigation()
  registry.singleton(Navigation, navigation)
  registry.factory(Client, () => new Client())
  expect(registry.get(Navigation)).toBe(navigation)
  expect(registry.get(Client)).toBeInstanceOf(Client)
  expect(registry.get(Client)).not.toBe(registry.get(Client))
})

it('throws an error with the name of a class that is missing or registered twice', () => {
  const registry = new ServiceRegistry()
  expect(() => registry.get(Client)).toThrow('Client is not registered')
  registry.singleton(Client, new Client())
  expect(() => registry.factory(Client, () => new Client())).toThrow('Client is registered already')
})
