import { UserRoles } from '../../../models/enumerations'
import { unlessRefused } from '../../../network/unlessRefused'
import { PromulgationRepository } from '../../../services/documents/PromulgationRepository'
import type { DetailSignModel } from '../../../services/sign/DetailSignModel'
import { SignRepository } from '../../../services/sign/SignRepository'
import { OrganizationRepository } from '../../../services/units/OrganizationRepository'
import { useController } from '../../../state/hooks'
import { Loaded } from '../../../state/Loaded'
import { SessionStore } from '../../../state/Session'
import { DetailPage } from '../../../ui_kit/dialogs/DetailPage'
import { LoadedView } from '../../../ui_kit/lists/LoadedView'
import type { ScreenProps } from '../../../ui_kit/navigator/routes'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import { PromulgationForm } from './PromulgationForm'
import type { PromulgationFacts } from './values'

/** The form that promulgates a signed text, so that it becomes an official document. */
export function PromulgationPage({ args: text, close }: ScreenProps<'PromulgationPage'>) {
  const t = useTexts()
  const facts = useController(
    () => new Loaded((signal) => loadFacts(text, signal)),
    (facts) => facts.load(),
  )
  return (
    <DetailPage title={t('promulgate_info')} width="80%">
      <LoadedView isPage loaded={facts}>
        {(facts) => <PromulgationForm facts={facts} onDone={() => close(true)} />}
      </LoadedView>
    </DetailPage>
  )
}

async function loadFacts(text: DetailSignModel, signal: AbortSignal): Promise<PromulgationFacts> {
  const service = new PromulgationRepository()
  const texts = new SignRepository()
  const [catalog, books, info, releases] = await Promise.all([
    texts.filterTexts(6, { web: true, signal }),
    service.getDocumentBook(signal),
    service.getPromulgateInfo(text.textId, signal),
    unlessRefused(texts.getLevelBookMapping(signal), []),
  ])
  const ids = info?.listPublicCorpusId ?? []
  const units = ids.length > 0 ? await new OrganizationRepository().allOrgs(signal) : []
  return {
    ...{ text, catalog, books, info, releases },
    corpus: units.filter(({ sysOrganizationId }) => ids.includes(sysOrganizationId)),
    keepsBook: SessionStore.current.user.hasAnyRole([UserRoles.vt, UserRoles.lddv, UserRoles.ttdv]),
  }
}
