/** Lets the person choose files from this device. Returns none if they cancel. */
export function pickFiles({ accept, multiple = false, isPhoto = false }: FileChoice) {
  return new Promise<readonly File[]>((settle) => {
    const input = document.createElement('input')
    const end = () => {
      input.remove()
      settle([...(input.files ?? [])])
    }
    Object.assign(input, { type: 'file', accept, multiple, hidden: true, onchange: end, oncancel: end })
    // Opens the rear camera instead of the files. A device without one still offers the files.
    if (isPhoto) input.setAttribute('capture', 'environment')
    // Some browsers discard an input that isn't on the page.
    document.body.append(input)
    // Mini-programs ask for pictures a moment after the tap. Safari ignores a late `click`, but accepts `showPicker`
    // for some seconds. After that, browsers refuse, and nothing is picked.
    try {
      input.showPicker()
    } catch {
      end()
    }
  })
}

interface FileChoice {
  /** The accepted types or extensions: "image/*" or ".doc,.docx". */
  accept: string
  multiple?: boolean
  isPhoto?: boolean
}
