/** Lets the person choose files of this device: none when they leave without a choice. */
export function pickFiles({ accept, multiple = false, isPhoto = false }: FileChoice) {
  return new Promise<readonly File[]>((settle) => {
    const input = document.createElement('input')
    const end = () => {
      input.remove()
      settle([...(input.files ?? [])])
    }
    Object.assign(input, { type: 'file', accept, multiple, hidden: true, onchange: end, oncancel: end })
    // The rear camera instead of the files. A device without one offers the files all the same.
    if (isPhoto) input.setAttribute('capture', 'environment')
    // Some browsers forget a field that stands on no page.
    document.body.append(input)
    input.click()
  })
}

interface FileChoice {
  /** Kinds and extensions: "image/*" or ".doc,.docx". */
  accept: string
  multiple?: boolean
  /** Takes a photo. */
  isPhoto?: boolean
}
