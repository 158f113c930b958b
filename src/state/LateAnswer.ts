/** A promise that a test settles itself, to decide when an answer comes. */
export class LateAnswer<T> {
  resolve: (value: T) => void = () => {}
  reject: (error: unknown) => void = () => {}
  readonly promise = new Promise<T>((resolve, reject) => Object.assign(this, { resolve, reject }))
}
