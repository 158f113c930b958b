import { chance } from './random'

/** Returns the picture of an initiative as SVG. Its circles and colours depend on the `id`. */
export function parleyPicture(id: number) {
  const { below } = chance('parley picture', id)
  const hue = (id * 67) % 360
  const circles = Array.from({ length: 5 }, () => {
    const [x, y, size] = [below(640), below(280), 40 + below(130)]
    return `<circle cx="${x}" cy="${y}" r="${size}" fill="hsl(${hue + below(60)} 70% ${60 + below(25)}%)" opacity=".55"/>`
  })
  return `<svg xmlns="http://www.w3.org/2000/svg" width="640" height="280" viewBox="0 0 640 280">
<defs><linearGradient id="g" x2="1" y2="1"><stop stop-color="hsl(${hue} 62% 46%)"/><stop offset="1" stop-color="hsl(${hue + 45} 70% 66%)"/></linearGradient></defs>
<rect width="640" height="280" fill="url(#g)"/>${circles.join('')}</svg>`
}
