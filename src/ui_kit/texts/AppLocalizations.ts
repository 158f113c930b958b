/** The texts of one language, by their keys. The key "day.monday" finds the text "monday" in the group "day". */
export class AppLocalizations {
  constructor(
    readonly locale: string,
    private readonly strings: TextGroup,
  ) {}

  translate(key: string): string {
    return this.lookup(key) ?? 'Transalate missing key'
  }

  /** Whether there is a text for each key of `other`. */
  covers(other: AppLocalizations) {
    return containsAll(this.strings, other.strings)
  }

  lookup(key: string): string | undefined {
    const whole = this.strings[key]
    const found = whole ?? key.split('.').reduce<TextGroup | string | undefined>(enter, this.strings)
    return typeof found === 'string' ? found : undefined
  }
}

/** If a text is found before the key ends, the rest of the key is ignored. */
const enter = (place: TextGroup | string | undefined, part: string) =>
  typeof place === 'object' ? place[part] : place

const containsAll = (texts: TextGroup, others: TextGroup): boolean =>
  Object.entries(others).every(([key, other]) => {
    const text = texts[key]
    if (typeof text !== 'object' || typeof other !== 'object') return typeof text === typeof other
    return containsAll(text, other)
  })

export interface TextGroup {
  readonly [key: string]: string | TextGroup
}
