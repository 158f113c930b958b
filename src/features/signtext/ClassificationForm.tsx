import { useControllerState } from '../../state/hooks'
import { SearchableSelectField, type SelectOption } from '../../ui_kit/dropdowns/SearchableSelectField'
import { AppTextField } from '../../ui_kit/fields/AppTextField'
import { CharLimitedField } from '../../ui_kit/fields/CharLimitedField'
import { CheckBox } from '../../ui_kit/fields/CheckBox'
import { LabeledField } from '../../ui_kit/fields/LabeledField'
import { RadioOptionGroup } from '../../ui_kit/fields/RadioOptionGroup'
import { FactList } from '../../ui_kit/rows/FactList'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import styles from './ClassificationForm.module.css'
import { bookOf, type Catalogue, type EditSignController } from './EditSignController'
import { hasReason } from './facts'

/** Shows the fields that people can change, and the book in which the text will then be registered. */
export function ClassificationForm({ editor, catalogue }: ClassificationFormProps) {
  const t = useTexts()
  const { values } = useControllerState(editor)
  const { detail, options, books } = catalogue
  const group = options.groupPriorityDTOS.find(({ priorityId }) => priorityId === values.priorityId)
  const hasFixedForm = fixedForms.includes(values.typeId)
  const select = (
    label: string,
    choices: readonly SelectOption[],
    selectedId: number | null,
    ownName: string | undefined,
    onChange: (id: number) => void,
  ) => (
    <LabeledField label={label}>
      <SearchableSelectField
        hint={label}
        options={chosenFirst(choices, selectedId, ownName)}
        selectedId={selectedId}
        keepsOrder
        onChange={onChange}
      />
    </LabeledField>
  )
  return (
    <div className={styles.form}>
      <LabeledField label={t('security')}>
        <RadioOptionGroup
          label={t('security')}
          options={[
            { value: 2, label: t('security_private') },
            { value: 1, label: t('security_normal') },
          ]}
          value={values.securityId}
          onChange={(securityId) => editor.changed({ securityId })}
        />
        <CheckBox
          label={t('auto_promulgate')}
          isTicked={values.isAutoPromulgate}
          isDisabled={values.securityId !== 1}
          onChange={(isAutoPromulgate) => editor.changed({ isAutoPromulgate })}
        />
      </LabeledField>
      <FactList facts={[{ label: 'unit_promulgate', value: detail.officePublishedNameVof2 }]} areShort />
      {select(
        t('priority_level'),
        options.groupPriorityDTOS.map(({ priorityId, name }) => ({ id: priorityId, label: name })),
        values.priorityId,
        detail.cvPriorityEntity?.name,
        (id) => editor.priorityChosen(id),
      )}
      {hasReason(values.priorityId) &&
        (group?.isTextBox ? (
          <CharLimitedField
            label={t('priority_reason')}
            hint={t('input_reason')}
            value={values.reasonText}
            maxLength={2000}
            onChange={(reasonText) => editor.changed({ reasonText })}
          />
        ) : (
          select(
            t('priority_reason'),
            (group?.cvPriorityReasonDTOS ?? []).map(({ reasonId, name }) => ({ id: reasonId, label: name })),
            values.reasonId,
            detail.cvPriorityReason?.name,
            (reasonId) => editor.changed({ reasonId }),
          )
        ))}
      {select(
        t('carry'),
        options.areas.map(({ areaId, description }) => ({ id: areaId, label: description })),
        values.areaId,
        detail.area?.description,
        (areaId) => editor.changed({ areaId }),
      )}
      {!hasFixedForm &&
        select(
          t('form'),
          options.abbreviateDTOS
            .filter(({ typeId }) => typeId !== 10000)
            .map(({ typeId, name }) => ({ id: typeId, label: name })),
          values.typeId,
          detail.documentType?.name,
          (id) => {
            const form = options.abbreviateDTOS.find(({ typeId }) => typeId === id)
            if (form) editor.formChosen(form)
          },
        )}
      <LabeledField label={t('code_document')}>
        <AppTextField
          hint={t('code_document')}
          value={values.code}
          onChange={(code) => editor.changed({ code })}
        />
      </LabeledField>
      <FactList
        facts={[
          { label: 'form', value: detail.documentType?.name, when: hasFixedForm },
          {
            label: 'type_note_release',
            value: bookOf(books, detail, values.securityId)?.typeBookPromulgateName ?? 'N/A',
          },
        ]}
        areShort
      />
    </div>
  )
}

interface ClassificationFormProps {
  editor: EditSignController
  catalogue: Catalogue
}

/** Puts the chosen option first. If it isn't offered any more, its name comes from the text. */
function chosenFirst(options: readonly SelectOption[], chosenId: number | null, ownName = '') {
  const others = options.filter(({ id }) => id !== chosenId)
  const chosen = options.find(({ id }) => id === chosenId)
  if (chosen) return [chosen, ...others]
  return chosenId !== null && ownName ? [{ id: chosenId, label: ownName }, ...others] : others
}

/** If a text has one of these forms, people can't choose another form. */
const fixedForms = [10000, 1002]
