import { CircleMinus } from 'lucide-react'
import { useState } from 'react'
import { useController, useControllerState } from '../../../src/state/hooks'
import { Loaded } from '../../../src/state/Loaded'
import { PagedList } from '../../../src/state/PagedList'
import { StateController } from '../../../src/state/StateController'
import { PrimaryButton } from '../../../src/ui_kit/buttons/PrimaryButton'
import { LoadedView } from '../../../src/ui_kit/lists/LoadedView'
import { PagedListView } from '../../../src/ui_kit/lists/PagedListView'
import { PullForMore } from '../../../src/ui_kit/lists/PullForMore'
import { SelectionBar } from '../../../src/ui_kit/lists/SelectionBar'
import { navigation } from '../../../src/ui_kit/navigator/NavigationService'
import { showToast } from '../../../src/ui_kit/toasts/toasts'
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
  PullForMore: {
    'to be pressed': <PullForMore onMore={() => showToast('Đã tải thêm')}>Kéo lên để tải thêm</PullForMore>,
  },
  SelectionBar: {
    'some ticked': <Ticks start={3} />,
    'nothing ticked': <Ticks start={0} />,
  },
  LoadedView: {
    loading: <Name answer={() => new Promise(() => {})} />,
    ready: <Name answer={async () => 'Nguyễn Thị Ánh'} />,
    failed: <Name answer={() => Promise.reject(new Error('The answer is lost'))} />,
  },
}

function Ticks({ start }: { start: number }) {
  const [count, setCount] = useState(start)
  return (
    <SelectionBar
      count={count}
      areAllTicked={count === 20}
      isResting={false}
      onTickAll={() => setCount(count === 20 ? 0 : 20)}
      onCount={() => showToast('Văn bản đã chọn')}
    />
  )
}

function Name({ answer }: { answer(): Promise<string> }) {
  const name = useController(
    () => {
      StateController.observer = null
      return new Loaded(answer)
    },
    (name) => name.load(),
  )
  return <LoadedView loaded={name}>{(value) => <strong>{value}</strong>}</LoadedView>
}

function openFolders(settings?: Settings) {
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

/** Makes a list whose service answers from memory. */
export function listOf({ count = 10_000, delay = 0, brokenPage, pageSize }: Settings) {
  // Failures are intended here, so they aren't reported.
  StateController.observer = null
  let isBroken = true
  return new PagedList({
    idOf: (document: Document) => document.id,
    keyOf: (folder: string) => folder,
    pageSize,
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

export interface Settings {
  count?: number
  pageSize?: number
  /** In milliseconds. */
  delay?: number
  brokenPage?: number
}
