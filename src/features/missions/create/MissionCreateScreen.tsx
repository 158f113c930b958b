import { MissionRepository } from '../../../services/missions/MissionRepository'
import { useController } from '../../../state/hooks'
import { Loaded } from '../../../state/Loaded'
import { SessionStore } from '../../../state/Session'
import { DetailPage } from '../../../ui_kit/dialogs/DetailPage'
import { LoadedView } from '../../../ui_kit/lists/LoadedView'
import type { ScreenProps } from '../../../ui_kit/navigator/routes'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import { MissionCreateForm } from './MissionCreateForm'
import type { NewMissionFacts } from './newMission'

export function MissionCreateScreen({ args: document, close }: ScreenProps<'/taskCreate'>) {
  const t = useTexts()
  const facts = useController(() => {
    const facts = new Loaded(async (signal): Promise<NewMissionFacts> => {
      const missions = new MissionRepository()
      const catalog = await missions.getCreateFilter(signal)
      const managers = await missions.getManagers(catalog.vhrOrgDTO?.sysOrganizationId ?? 0, signal)
      return { catalog, managers, user: SessionStore.current.user, document }
    })
    void facts.load()
    return facts
  })
  return (
    <DetailPage title={t('create_new_task')} width="80%">
      <LoadedView isPage loaded={facts}>
        {(facts) => <MissionCreateForm facts={facts} onDone={() => close(true)} />}
      </LoadedView>
    </DetailPage>
  )
}
