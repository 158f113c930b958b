import { ArrowRight } from 'lucide-react'
import { bankNow } from '../../../models/dates'
import type { DashboardReportCatalogue } from '../../../services/dashboard/DashboardReportCatalogue'
import { useControllerState } from '../../../state/hooks'
import { IconButton } from '../../../ui_kit/buttons/IconButton'
import { PrimaryButton } from '../../../ui_kit/buttons/PrimaryButton'
import { CalendarPicker } from '../../../ui_kit/dates/CalendarPicker'
import { Modal } from '../../../ui_kit/dialogs/Modal'
import { LoadedView } from '../../../ui_kit/lists/LoadedView'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import { DateWheelPicker } from '../../../ui_kit/times/DateWheelPicker'
import { chosenDate, type DashboardReportController, isMonthly } from './DashboardReportController'
import { FilterBox } from './FilterBox'
import styles from './ReportFilterPanel.module.css'
import { isTypeTicked } from './reportTypes'

/** The filter for the report pictures, at the side of the screen. */
export function ReportFilterPanel({ controller, onClose }: ReportFilterPanelProps) {
  const t = useTexts()
  return (
    <Modal className={styles.panel} label={t('text_filter')}>
      <div className={styles.close}>
        <IconButton icon={ArrowRight} label={t('close')} onClick={() => onClose()} />
      </div>
      <div className={styles.content}>
        <LoadedView loaded={controller.catalogue}>
          {(catalogue) => <ReportFilters catalogue={catalogue} controller={controller} onClose={onClose} />}
        </LoadedView>
      </div>
    </Modal>
  )
}

interface ReportFilterPanelProps {
  controller: DashboardReportController
  onClose(): void
}

function ReportFilters({ catalogue, controller, onClose }: ReportFiltersProps) {
  const t = useTexts()
  const { level, period } = useControllerState(controller)
  const isAnyChosen = level !== null || period !== null

  const search = () => {
    if (isAnyChosen) void controller.searchRequested()
    onClose()
  }

  return (
    <>
      <ChoiceFilter
        title={t('titleLevelReport')}
        value={level?.name ?? t('choose_report_level')}
        options={catalogue.destOrganizations.map((option) => ({
          id: option.id,
          name: option.name,
          isChosen: option.id === level?.id,
          choose: () => controller.levelChosen(option),
        }))}
      />
      <ChoiceFilter
        title={t('titlePeriodical')}
        value={period?.groupName ?? t('choose_report_period')}
        options={catalogue.dashboardGroups.map((option) => ({
          id: option.groupId,
          name: option.groupName,
          isChosen: option.groupId === period?.groupId,
          choose: () => controller.periodChosen(option),
        }))}
      />
      {period && <ReportTypeFilter controller={controller} />}
      {period &&
        (isMonthly(period) ? (
          <ReportMonthFilter controller={controller} />
        ) : (
          <ReportDayFilter controller={controller} />
        ))}
      <button
        type="button"
        className={styles.reset}
        disabled={!isAnyChosen}
        onClick={() => controller.filterReset()}
      >
        {t('reset_filter')}
      </button>
      <PrimaryButton onClick={search}>{t('search_report')}</PrimaryButton>
    </>
  )
}

interface ReportFiltersProps extends ReportFilterPanelProps {
  catalogue: DashboardReportCatalogue
}

function ChoiceFilter({ title, value, options }: ChoiceFilterProps) {
  return (
    <FilterBox title={title} value={value}>
      {(close) =>
        options.map(({ id, name, isChosen, choose }) => (
          <button
            key={id}
            type="button"
            aria-pressed={isChosen}
            onClick={() => {
              choose()
              close()
            }}
          >
            {name}
          </button>
        ))
      }
    </FilterBox>
  )
}

interface ChoiceFilterProps {
  title: string
  value: string
  options: readonly { id: number; name: string; isChosen: boolean; choose(): void }[]
}

interface FilterProps {
  controller: DashboardReportController
}

function ReportTypeFilter({ controller }: FilterProps) {
  const t = useTexts()
  const { period, typeIds } = useControllerState(controller)
  return (
    <FilterBox title={t('titleTypeReport')} value={period?.groupName ?? ''} isOpenAtFirst>
      {() =>
        period?.dashboardTypes.map(({ dashBoardTypeId, name }) => (
          <label key={dashBoardTypeId}>
            <input
              type="checkbox"
              checked={isTypeTicked(typeIds, dashBoardTypeId)}
              onChange={({ target }) => controller.typeTicked(dashBoardTypeId, target.checked)}
            />
            {name}
          </label>
        ))
      }
    </FilterBox>
  )
}

function ReportDayFilter({ controller }: FilterProps) {
  const t = useTexts()
  const state = useControllerState(controller)
  return (
    <FilterBox title={t('titleTimeReport')} value={chosenDate(state) || t('day_pattern')}>
      {(close) => (
        <CalendarPicker
          startDate={state.day ?? bankNow()}
          earliestDate={new Date(2015, 0, 1)}
          latestDate={bankNow()}
          onDayPicked={(day) => {
            controller.dayChosen(day)
            close()
          }}
        />
      )}
    </FilterBox>
  )
}

function ReportMonthFilter({ controller }: FilterProps) {
  const t = useTexts()
  const state = useControllerState(controller)
  const month = state.month ?? bankNow()
  return (
    <FilterBox
      title={t('titleTimeReport')}
      value={chosenDate(state) || t('month_pattern')}
      // The month that the wheels show counts as chosen, even if nobody turns them.
      onOpen={() => controller.monthChosen(month)}
    >
      {() => (
        <DateWheelPicker
          startDate={month}
          firstYear={2010}
          lastYear={Math.max(2030, bankNow().getFullYear())}
          onPicked={(picked) => controller.monthChosen(picked)}
        />
      )}
    </FilterBox>
  )
}
