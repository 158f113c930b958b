/** SHA-256 digests, in hexadecimal digits, of the packages that came with this build of the application. */
declare module 'virtual:package-digests' {
  const digests: readonly string[]
  export default digests
}
