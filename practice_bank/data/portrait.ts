import { png } from './png'

const size = 96

/** Draws a person with head and shoulders, in other colours for everybody. Returns a data URI. */
export function portrait(personId: number) {
  const hue = (personId * 47) % 360
  const [ground, clothes, skin] = [colour(hue, 0.82), colour(hue + 180, 0.42), colour(28, 0.7)]
  const picture = png({ width: size, height: size }, (x, y) => {
    if (Math.hypot(x - 48, (y - 38) * 0.9) < 17) return skin
    return Math.hypot((x - 48) * 0.8, y - 92) < 32 ? clothes : ground
  })
  return `data:image/png;base64,${picture.toString('base64')}`
}

/** Returns red, green and blue of a soft colour. The hue is in degrees. */
const colour = (hue: number, lightness: number) =>
  [0, 120, 240].map((turn) => {
    const wave = Math.cos(((hue - turn) * Math.PI) / 180)
    return Math.round(255 * Math.min(1, Math.max(0, lightness + 0.14 * wave)))
  })
