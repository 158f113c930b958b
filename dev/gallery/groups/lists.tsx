import { CircleMinus } from 'lucide-react'
import { useController, useControllerState } from '../../../src/state/hooks'
import { PagedList } from '../../../src/state/PagedList'
import { StateController } from '../../../src/state/StateController'
import { PrimaryButton } from '../../../src/ui_kit/buttons/PrimaryButton'
import { PagedListView } from '../../../src/ui_kit/lists/PagedListView'
import { navigation } from '../../../src/ui_kit/navigator/NavigationService'
import { longText } from '../samples'
import type { Group } from '../table'

export const lists: Group = {
  PagedListView: {
    filled: () => openFolders(),
    empty: () => openFolders({ count: 0 }),
    loading: () => openFolders({ delay: 1e6 }),
    failed: () => openFolders({ brokenPage: 0 }),
    'a further page failed': () => openFolders({ count: 25, brokenPage: 1 }),
  },
}

function openFolders(settings?: Settings) {
  // What fails here does so on purpose.
  StateController.observer = null
  void navigation.openPage(() => <Folders {...settings} />)
}

function Folders(settings: Settings) {
  const list = useController(
    () => listOf(settings),
    (made) => made.show('Đến'),
  )
  const { totals } = useControllerState(list)
  return (
    <main style={{ display: 'flex', flexDirection: 'column', height: '100%' }}>
      <nav style={{ display: 'flex' }}>
        {['Đến', 'Đã chuyển'].map((folder) => (
          <PrimaryButton key={folder} look="tinted" onClick={() => list.show(folder)}>
            {folder} {totals.has(folder) && `(${totals.get(folder)})`}
          </PrimaryButton>
        ))}
      </nav>
      <div style={{ flex: 1, minHeight: 0 }}>
        <PagedListView list={list}>
          {({ id, title }) => (
            <div style={{ display: 'flex', padding: 'var(--h-12) var(--w-16)' }}>
              <button type="button" style={{ flex: 1, textAlign: 'start' }}>
                {title}
              </button>
              <button type="button" aria-label={`Bỏ qua ${id}`} onClick={() => list.remove(id)}>
                <CircleMinus aria-hidden />
              </button>
            </div>
          )}
        </PagedListView>
      </div>
    </main>
  )
}

/** A service that answers from memory. */
function listOf({ count = 10_000, delay = 0, brokenPage }: Settings) {
  let isBroken = true
  return new PagedList({
    idOf: (document: Document) => document.id,
    keyOf: (folder: string) => folder,
    load: async ({ page, size }, folder) => {
      await new Promise((answer) => setTimeout(answer, delay))
      if (page === brokenPage && isBroken) {
        isBroken = false
        throw new Error('The first answer of this page is lost')
      }
      const length = Math.max(0, Math.min(size, count - page * size))
      const rows = Array.from({ length }, (_, index) => documentOf(page * size + index + 1, folder))
      return { rows, total: count }
    },
  })
}

const documentOf = (id: number, folder: string): Document => ({
  id,
  title: `${folder} ${id}: ${longText.repeat(1 + (id % 2))}`,
})

interface Document {
  id: number
  title: string
}

interface Settings {
  count?: number
  /** In milliseconds. */
  delay?: number
  brokenPage?: number
}
