/**
 * Makes the system's back button close the top page, dialog or sheet: the browser's history holds one entry
 * for each of them above the first page. Nothing of a screen stands in the address.
 */
export class BackButton {
  #depth = 0
  #moving = false

  /** `onBack` closes the top one, or keeps it; then `follow` tells the new depth. */
  constructor(private readonly onBack: () => void) {
    window.addEventListener('popstate', () => this.#arrived())
  }

  follow(depth: number) {
    this.#depth = depth
    // The browser moves later than it is asked to: further changes wait for its arrival.
    if (this.#moving) return
    const present = presentDepth()
    if (present > depth) {
      this.#moving = true
      history.go(depth - present)
    }
    for (let next = present + 1; next <= depth; next++) history.pushState({ depth: next }, '')
  }

  #arrived() {
    const wasAsked = this.#moving
    this.#moving = false
    if (!wasAsked) for (let surplus = this.#depth - presentDepth(); surplus > 0; surplus--) this.onBack()
    this.follow(this.#depth)
  }
}

const presentDepth = (): number => history.state?.depth ?? 0
