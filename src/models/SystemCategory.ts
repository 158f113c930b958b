import { childOrEmpty, int, record, required, text } from './record'

/** The type of a `SystemCategory`. */
export class CategoryItem extends record('CategoryItem', {
  sysCatTypeId: int(),
  code: text(),
  name: text(),
}) {}

/** A value that the bank configures for everybody. */
export class SystemCategory extends record('SystemCategory', {
  sysCatId: int(),
  code: text(),
  name: text(),
  /** Always a text, even if it contains a number. */
  value: text(),
  sysCatTypeId: int(),
  sysCatType: required(childOrEmpty(CategoryItem)),
}) {}
