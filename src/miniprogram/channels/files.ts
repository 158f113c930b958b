import { FileModel } from '../../services/files/FileModel'
import { keepCopy } from '../../shared/files/fetchFile'
import { openAttachedFile } from '../../shared/files/openAttachedFile'
import type { MiniAppHost } from '../host/MiniAppHost'
import { miniAppFiles } from '../host/miniAppFiles'
import type { MakeChannel } from '../protocol/MiniAppChannelRegistry'
import { base64ToBytes, bytesToBase64 } from '../values/base64'

interface Named {
  readonly filePath: string
}

const readBytes = async ({ filePath }: Named) =>
  bytesToBase64(new Uint8Array(await miniAppFiles().get(filePath).arrayBuffer()))

const rename = ({ filePath, newPath }: Named & { newPath: string }) =>
  miniAppFiles().rename(filePath, newPath)

/** Makes a method that returns `otherwise` instead of failing. */
const orElse =
  <Answer>(otherwise: Answer, ask: (named: Named) => Answer) =>
  (named: Named) => {
    try {
      return ask(named)
    } catch {
      return otherwise
    }
  }

const fileManager: MakeChannel = () => ({
  methods: {
    mkdir: ({ filePath }: Named) => miniAppFiles().makeFolder(filePath),
    exists: orElse(false, ({ filePath }) => miniAppFiles().hasFile(filePath)),
    DirectoryExists: ({ filePath }: Named) => miniAppFiles().hasFolder(filePath),
    delete: ({ filePath, recursive }: Named & { recursive?: boolean }) =>
      miniAppFiles().delete(filePath, recursive === true),
    readFile: ({ filePath }: Named) => miniAppFiles().get(filePath).text(),
    readFileImage: readBytes,
    readAsBytesSync: readBytes,
    writeFile: ({ filePath, data }: Named & { data: string }) =>
      miniAppFiles().put(filePath, new Blob([data])),
    writeFileImage: ({ filePath, data }: Named & { data: string }) =>
      miniAppFiles().put(filePath, new Blob([base64ToBytes(data)])),
    rename,
    copy: ({ filePath, newPath }: Named & { newPath: string }) =>
      miniAppFiles().put(newPath, miniAppFiles().get(filePath)),
    length: orElse(0, ({ filePath }) => miniAppFiles().get(filePath).size),
    listDir: ({ filePath }: Named) => miniAppFiles().list(filePath),
  },
})

/** The numbers that tell scripts the outcome. */
const outcomes = { done: 0, notFound: 1, elsewhere: 2 }

/** Shows PDFs and pictures in the viewer, and saves other files to the device. */
const fileOpener: MakeChannel = (host) => ({
  methods: {
    open({ filePath }: Named) {
      const answer = (kind: keyof typeof outcomes) => ({
        type: 'open_file',
        message: { type: outcomes[kind], result: kind },
      })
      if (!miniAppFiles().hasFile(filePath)) return answer('notFound')
      if (!host.stage.isInFront) return answer('elsewhere')
      void openFile(host, filePath)
      return answer('done')
    },
  },
})

function openFile(host: MiniAppHost, path: string) {
  const file = new FileModel({ path, name: path.slice(path.lastIndexOf('/') + 1) })
  const source = { ending: host.ending }
  keepCopy(file, source, miniAppFiles().get(path))
  return openAttachedFile(file, source)
}

export const fileChannels = { 'file_manager/mp': fileManager, open_file_plus_method_channel: fileOpener }
