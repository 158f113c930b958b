/** For tests: a promise that the test settles itself. */
export class LateAnswer<T> {
  resolve: (value: T) => void = () => {}
  reject: (error: unknown) => void = () => {}
  readonly promise = new Promise<T>((resolve, reject) => Object.assign(this, { resolve, reject }))
}
