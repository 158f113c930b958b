/** Makes an enumeration. Each value is a text that contains its name: `UserRoles.ttdv` is 'UserRoles.ttdv'. */
function enumeration<const Name extends string, const Value extends string>(name: Name, values: Value[]) {
  return Object.fromEntries(values.map((value) => [value, `${name}.${value}`])) as {
    readonly [Key in Value]: `${Name}.${Key}`
  }
}

/** The roles of staff. Their names are the role codes of the services. */
export const UserRoles = enumeration('UserRoles', [
  'vt',
  'lddv',
  'ttdv',
  'tl',
  'nv',
  'qllh',
  'QLL_VACATION_WORK',
  'QLL_VIEW_VACATION_WORK',
])
export type UserRoles = (typeof UserRoles)[keyof typeof UserRoles]

/** Signing one document with the Intrust CA, or many at once. */
export const TypeSignInTrust = enumeration('TypeSignInTrust', ['signOne', 'multiSign'])
export type TypeSignInTrust = (typeof TypeSignInTrust)[keyof typeof TypeSignInTrust]

/** Returns 'ttdv' for 'UserRoles.ttdv'. */
export const enumValueName = (value: UserRoles) => value.slice(value.indexOf('.') + 1)
