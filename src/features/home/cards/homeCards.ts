import type { ComponentType } from 'react'
import { UserRoles } from '../../../models/enumerations'
import type { Session } from '../../../state/Session'
import type { Layout } from '../../../ui_kit/look/layout'
import type { RouteName } from '../../../ui_kit/navigator/routes'
import { CertificateSection } from './CertificateSection'
import { DocumentsToHandleCard } from './DocumentsToHandleCard'
import { HomeDocumentCard } from './HomeDocumentCard'
import { HomeReportCard } from './HomeReportCard'
import { HomeWorkVacationCard } from './HomeWorkVacationCard'
import { SignSummaryCard } from './SignSummaryCard'

/** Returns the keys of the cards on the home page, in their order. */
export function shownCards(layout: Layout, person: Session, hasReport: boolean) {
  const offered = layout === 'phone' ? phoneCards : tabletCards(person.canViewVacationWork && hasReport)
  return offered.filter((key) => {
    const { when }: HomeCard = homeCards[key]
    return when?.(person, hasReport) ?? true
  })
}

/** The cards of this folder have a `Card`, those of other features a `route`. */
export const homeCards = {
  signing: { Card: SignSummaryCard, thirds: 1 },
  documentsToHandle: { Card: DocumentsToHandleCard, thirds: 1 },
  documents: { Card: HomeDocumentCard, thirds: 1 },
  missions: {
    route: 'home/missions',
    thirds: 3,
    when: ({ user }) => user.hasAnyRole([UserRoles.lddv, UserRoles.tl, UserRoles.ttdv]),
  },
  report: { Card: HomeReportCard, thirds: 1, when: (_, hasReport) => hasReport },
  schedule: { Card: HomeWorkVacationCard, thirds: 1, when: (person) => person.canViewVacationWork },
  certificates: { Card: CertificateSection, thirds: 2 },
  rooms: { route: 'home/rooms', thirds: 1 },
  management: { route: 'home/management', thirds: 3 },
} satisfies Record<string, HomeCard>

export interface HomeCard {
  readonly Card?: ComponentType
  readonly route?: RouteName
  /** The width of the card on tablets. */
  readonly thirds: 1 | 2 | 3
  when?(person: Session, hasReport: boolean): boolean
}

type HomeCardKey = keyof typeof homeCards

const phoneCards: readonly HomeCardKey[] = [
  'signing',
  'documentsToHandle',
  'report',
  'documents',
  'schedule',
  'certificates',
  'rooms',
  'management',
]

/** The report and the schedule share a row. If there is only one of them, it is beside the certificates. */
const tabletCards = (hasBoth: boolean): readonly HomeCardKey[] => [
  'signing',
  'documentsToHandle',
  'documents',
  'missions',
  ...(hasBoth
    ? (['report', 'schedule', 'certificates'] as const)
    : (['certificates', 'schedule', 'report'] as const)),
  'management',
]
