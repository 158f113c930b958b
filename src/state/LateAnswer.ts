/** For tests: an answer that comes when it is told to. */
export class LateAnswer<T> {
  resolve: (value: T) => void = () => {}
  reject: (error: unknown) => void = () => {}
  readonly promise = new Promise<T>((resolve, reject) => Object.assign(this, { resolve, reject }))
}
