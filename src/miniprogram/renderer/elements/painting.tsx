import { useLayoutEffect, useRef } from 'react'
import { MiniAppCanvasReplay } from '../../painting/MiniAppCanvasReplay'
import { readNodeSize } from '../../values/lengths'
import { strictList } from '../../values/readers'
import { Box } from '../Box'
import { type Drawn, type ElementReader, kind } from '../kinds'

const commands: ElementReader<readonly unknown[] | undefined> = (attributes, key) =>
  strictList(attributes ?? {}, key)

const size: ElementReader<ReturnType<typeof readNodeSize>> = (_attributes, _key, { state }) =>
  readNodeSize(state.node)

const customPaintTable = { commands, size }

function CustomPaint({ commands, size, element }: Drawn<typeof customPaintTable>) {
  const canvas = useRef<HTMLCanvasElement>(null)
  useLayoutEffect(() => {
    const context = canvas.current?.getContext('2d')
    if (!context) return
    context.reset()
    context.scale(devicePixelRatio, devicePixelRatio)
    new MiniAppCanvasReplay(commands, element.store.host.images).paint(context, size)
  }, [commands, size, element])
  return (
    <Box {...size}>
      <canvas
        ref={canvas}
        width={size.width * devicePixelRatio}
        height={size.height * devicePixelRatio}
        style={{ position: 'absolute', ...size }}
      />
    </Box>
  )
}

export const paintElements = { custom_paint: kind(customPaintTable, CustomPaint) }
