import type { ComponentType } from 'react'

/**
 * Who can be opened by name, with what, and what comes back. The areas' lines stand in `src/shared/routes.ts`.
 * Callers depend on this table alone, not on the screens.
 */
// biome-ignore lint/suspicious/noEmptyInterface: filled from outside.
export interface RouteTable {}

export interface Route<Given = undefined, Result = void> {
  args: Given
  result: Result
}

export type RouteName = keyof RouteTable

export interface ScreenProps<Name extends RouteName> {
  args: RouteTable[Name]['args']
  close(result?: RouteTable[Name]['result']): void
}

/** What an area offers: `{ '/taskList': () => import('./TaskListScreen').then((m) => m.TaskListScreen) }` */
export type Routes = {
  [Name in RouteName]?: () => Loadable<ComponentType<ScreenProps<Name>>>
}

type Loadable<T> = T | Promise<T>

/** The argument of a route, left out where there is none. */
export type ArgumentsOf<Name extends RouteName> = undefined extends RouteTable[Name]['args']
  ? [args?: RouteTable[Name]['args']]
  : [args: RouteTable[Name]['args']]
