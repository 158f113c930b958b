/** Scrolls to the last row, so fast that each frame shows other rows. Returns how many milliseconds each frame took. */
window.scrollToEnd = async () => {
  const scroller = [...document.querySelectorAll('*')].find((each) => each.scrollHeight > 100_000) as Element
  scroller.scrollTop = 0
  const frames: number[] = []
  let last = await nextFrame()
  while (scroller.scrollTop + scroller.clientHeight < scroller.scrollHeight - 1) {
    scroller.scrollTop += 2 * scroller.clientHeight
    const now = await nextFrame()
    frames.push(now - last)
    last = now
  }
  return frames
}

const nextFrame = () => new Promise<number>((drawn) => requestAnimationFrame(drawn))

declare global {
  interface Window {
    scrollToEnd(): Promise<number[]>
  }
}

export {}
