/** The texts of one language, looked up by key. A dotted key walks the groups of the file. */
export class AppLocalizations {
  constructor(
    readonly locale: string,
    private readonly strings: TextGroup,
  ) {}

  translate(key: string): string {
    return this.lookup(key) ?? 'Transalate missing key'
  }

  lookup(key: string): string | undefined {
    const whole = this.strings[key]
    const found = whole ?? key.split('.').reduce<TextGroup | string | undefined>(enter, this.strings)
    return typeof found === 'string' ? found : undefined
  }
}

/** A text has no parts: what follows it in the key is passed over. */
const enter = (place: TextGroup | string | undefined, part: string) =>
  typeof place === 'object' ? place[part] : place

export interface TextGroup {
  readonly [key: string]: string | TextGroup
}
