import type { ComponentType } from 'react'

/**
 * The screens that can be opened by name, with their arguments and results. The areas add their screens in
 * `src/shared/routes.ts`. Callers depend only on this table, not on the screens.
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

/** The screens of an area: `{ '/taskList': () => import('./TaskListScreen').then((m) => m.TaskListScreen) }` */
export type Routes = {
  [Name in RouteName]?: () => Loadable<ComponentType<ScreenProps<Name>>>
}

type Loadable<T> = T | Promise<T>

/** The argument of a route. It can be omitted if the route takes none. */
export type ArgumentsOf<Name extends RouteName> = undefined extends RouteTable[Name]['args']
  ? [args?: RouteTable[Name]['args']]
  : [args: RouteTable[Name]['args']]
