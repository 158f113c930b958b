import type { CSSProperties } from 'react'
import type { MiniAppImageBridge } from '../host/MiniAppImageBridge'
import { parseColour } from '../values/colours'
import { isMap, type JsonMap, Unreadable } from '../values/readers'
import { parseTextStyle } from '../values/styles'
import { readPaint } from './paints'
import { numberAt, pathText } from './paths'

/** Draws a list of commands, up to the first one that can't be read. */
export class MiniAppCanvasReplay {
  constructor(
    private readonly commands: readonly unknown[] | undefined,
    private readonly images: MiniAppImageBridge,
  ) {}

  paint(canvas: CanvasRenderingContext2D, { width, height }: { width: number; height: number }) {
    canvas.save()
    canvas.beginPath()
    canvas.rect(0, 0, width, height)
    canvas.clip()
    try {
      this.commands?.forEach((command, index) => {
        if (!isMap(command) || (command.action ?? null) === null) return
        const { action } = command
        if (typeof action !== 'string') throw new Unreadable('The action of a command is no text')
        // Scripts first draw the colour of the page, which is visible behind the picture anyway.
        if (action === 'drawColor' && index === 0) return
        if (Object.hasOwn(actions, action)) actions[action]?.(canvas, command, this.images)
      })
    } catch (error) {
      if (!(error instanceof Unreadable)) throw error
    }
    canvas.restore()
  }
}

type Draw = (canvas: CanvasRenderingContext2D, command: JsonMap, images: MiniAppImageBridge) => void

const actions: Readonly<Record<string, Draw>> = {
  drawRect(canvas, command) {
    const path = new Path2D()
    path.rect(...numbersAt(command, 'x', 'y', 'width', 'height'))
    draw(canvas, command, path)
  },
  drawDRRect(canvas, command) {
    const ring = new Path2D(pathText(command.outer))
    ring.addPath(new Path2D(pathText(command.inner)))
    draw(canvas, command, ring, 'evenodd')
  },
  drawPath: (canvas, command) => draw(canvas, command, new Path2D(pathText(command.path))),
  clipPath: (canvas, { path }) => canvas.clip(new Path2D(pathText(path))),
  drawColor(canvas, { color, blendMode }) {
    canvas.save()
    canvas.resetTransform()
    canvas.globalCompositeOperation = blendMode === 'BlendMode.clear' ? 'destination-out' : 'color'
    canvas.fillStyle = blendMode === 'BlendMode.clear' ? '#000' : parseColour(color)
    canvas.fillRect(0, 0, canvas.canvas.width, canvas.canvas.height)
    canvas.restore()
  },
  drawImage(canvas, command, images) {
    const image = images.imageAt(command.drawable)
    if (image) withAlphaOf(canvas, command, () => canvas.drawImage(image, ...numbersAt(command, 'dx', 'dy')))
  },
  drawImageRect(canvas, command, images) {
    const image = images.imageAt(command.drawable)
    const source = numbersAt(command, 'srcX', 'srcY', 'srcW', 'srcH')
    const place = numbersAt(command, 'dstX', 'dstY', 'dstW', 'dstH')
    if (image) withAlphaOf(canvas, command, () => canvas.drawImage(image, ...source, ...place))
  },
  drawText,
  save: (canvas) => canvas.save(),
  restore: (canvas) => canvas.restore(),
  rotate: (canvas, command) => canvas.rotate(numberAt(command, 'radians')),
  scale: (canvas, command) => canvas.scale(...numbersAt(command, 'sx', 'sy')),
  translate: (canvas, command) => canvas.translate(...numbersAt(command, 'dx', 'dy')),
  transform: (canvas, command) => canvas.transform(...numbersAt(command, 'a', 'b', 'c', 'd', 'tx', 'ty')),
  skew: (canvas, command) => canvas.transform(1, numberAt(command, 'sy'), numberAt(command, 'sx'), 1, 0, 0),
}

const numbersAt = <const Keys extends readonly string[]>(command: JsonMap, ...keys: Keys) =>
  keys.map((key) => numberAt(command, key)) as unknown as { readonly [Key in keyof Keys]: number }

function draw(canvas: CanvasRenderingContext2D, command: JsonMap, path: Path2D, rule?: CanvasFillRule) {
  const { isFilled, color, lineWidth, ...line } = readPaint(command.paint)
  if (isFilled) {
    canvas.fillStyle = color
    canvas.fill(path, rule)
    return
  }
  // Without a width, the line is as thin as the screen can show.
  Object.assign(canvas, line, { strokeStyle: color, lineWidth: lineWidth || 1 / devicePixelRatio })
  canvas.stroke(path)
}

function withAlphaOf(canvas: CanvasRenderingContext2D, { paint }: JsonMap, draw: () => void) {
  canvas.save()
  canvas.imageSmoothingEnabled = false
  canvas.globalAlpha = readPaint(paint).alpha
  draw()
  canvas.restore()
}

/** Draws a text at `offset`, with half of its height above that point. */
function drawText(canvas: CanvasRenderingContext2D, { text, offset, style }: JsonMap) {
  if (typeof text !== 'string' || !isMap(offset)) throw new Unreadable('A text has no words or no place')
  const look = parseTextStyle(isMap(style) ? style : {})
  const size = Number(look.fontSize)
  canvas.save()
  canvas.font = fontOf(look)
  canvas.letterSpacing = `${look.letterSpacing ?? 0}px`
  canvas.wordSpacing = `${look.wordSpacing ?? 0}px`
  canvas.fillStyle = `${look.color}`
  const { fontBoundingBoxAscent: ascent, fontBoundingBoxDescent: descent } = canvas.measureText('')
  const letters = ascent + descent
  const lineHeight = look.lineHeight === undefined ? letters : Number(look.lineHeight) * size
  const lines = text.split('\n')
  const [x, y] = numbersAt(offset, 'x', 'y')
  const top = y - (lines.length * lineHeight) / 2
  for (const [index, line] of lines.entries()) {
    const baseline = top + index * lineHeight + (lineHeight - letters) / 2 + ascent
    canvas.fillText(line, x, baseline)
    const under = { underline: size * 0.1, 'line-through': size * -0.3 }[`${look.textDecoration}`]
    if (under !== undefined) canvas.fillRect(x, baseline + under, canvas.measureText(line).width, size / 14)
  }
  canvas.restore()
}

const fontOf = ({ fontStyle, fontWeight, fontSize, fontFamily }: CSSProperties) =>
  [
    fontStyle ?? 'normal',
    fontWeight ?? 400,
    `${fontSize}px`,
    fontFamily ?? getComputedStyle(document.body).fontFamily,
  ].join(' ')
