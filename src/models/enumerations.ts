/**
 * Enumerations whose values are their own text forms: `UserRoles.ttdv` is 'UserRoles.ttdv', in a log as on the
 * way through the program.
 */
function enumeration<const Name extends string, const Value extends string>(name: Name, values: Value[]) {
  return Object.fromEntries(values.map((value) => [value, `${name}.${value}`])) as {
    readonly [Key in Value]: `${Name}.${Key}`
  }
}

/** The kinds of role of a member of staff; their names are the role codes of the services. */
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

/** 'UserRoles.ttdv' gives 'ttdv'. */
export const enumValueName = (value: UserRoles) => value.slice(value.indexOf('.') + 1)
