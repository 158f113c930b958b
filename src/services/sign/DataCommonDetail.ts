import { Area } from '../../models/DocumentFilterCatalog'
import { child, flag, int, list, record, text } from '../../models/record'
import { PriorityReason } from './DetailSignModel'

export class PriorityGroup extends record('PriorityGroup', {
  priorityId: int(),
  name: text(),
  cvPriorityReasonDTOS: list(child(PriorityReason)),
  /** Whether people type the reason for this priority. */
  isTextBox: flag(),
  isComboboxSuggestPriority: flag(),
}) {}

/** A kind of document, with the abbreviation that its codes contain. */
export class AbbreviateEntry extends record('AbbreviateEntry', {
  typeId: int(),
  name: text(),
  abbreviate: text(),
}) {}

export class SecurityTypeEntity extends record('SecurityTypeEntity', {
  stypeId: int(),
  name: text(),
  isActive: int(),
}) {}

/** The choices for classifying a text, and its present values. */
export class DataCommonDetail extends record('DataCommonDetail', {
  groupPriorityDTOS: list(child(PriorityGroup)),
  abbreviateDTOS: list(child(AbbreviateEntry)),
  securityTypeEntities: list(child(SecurityTypeEntity)),
  areas: list(child(Area)),
  defaultPriority: text(),
  defaultSuggestPriority: text(),
  defaultCode: text(),
  /** The reason for the priority, if it was typed. */
  defaultReasonSla: text(),
  defaultTypeId: int(),
  defaultAreaId: int(),
  defaultStypeId: int(),
  isRole: flag(),
}) {}
