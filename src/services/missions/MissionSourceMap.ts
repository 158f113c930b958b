import { child, type Field, list, record, text } from '../../models/record'
import { MissionFile } from './MissionFile'

/** Reads a document or a record as a single string, with its code and title. */
const titled = (title: 'content' | 'title'): Field<string> => ({
  initial: '',
  read: (value) => {
    const entry = value as Readonly<Record<string, string | null | undefined>>
    return `${entry.code ?? ''} ${entry[title] ?? ''}`
  },
})

export class MissionSourceMap extends record('MissionSourceMap', {
  sourceMapString: list(text()),
  sourceMapFile: list(child(MissionFile)),
  sourceMapDocument: list(titled('content')),
  sourceMapDocumentQPNB: list(titled('content')),
  sourceMapDocumentCommand: list(titled('content')),
  sourceMapDocumentResolution: list(titled('content')),
  sourceMapMission: list(text()),
  meetingMinutes: list(titled('title')),
  sourceMapOrientation: list(text()),
}) {
  /** The sources that aren't empty, with their titles. */
  get groups(): readonly SourceMapGroup[] {
    const groups: readonly [title: string, texts: readonly string[], files?: readonly MissionFile[]][] = [
      ['Nguồn gốc khác', this.sourceMapString, this.sourceMapFile],
      ['Nguồn gốc văn bản', this.sourceMapDocument],
      ['Nguồn gốc công văn QPNB', this.sourceMapDocumentQPNB],
      ['Nguồn gốc chỉ đạo', this.sourceMapDocumentCommand],
      ['Nguồn gốc quyết nghị', this.sourceMapDocumentResolution],
      ['Nguồn gốc nhiệm vụ', this.sourceMapMission],
      ['Nguồn gốc biên bản họp', this.meetingMinutes],
      ['Nguồn gốc định hướng', this.sourceMapOrientation],
    ]
    return groups
      .map(([title, texts, files = []]) => ({ title, texts, files }))
      .filter(({ texts, files }) => texts.length + files.length > 0)
  }
}

export interface SourceMapGroup {
  readonly title: string
  readonly texts: readonly string[]
  readonly files: readonly MissionFile[]
}
