import { colour } from '../../values/colours'
import { radius } from '../../values/lengths'
import { flag, or } from '../../values/readers'
import { boxDecoration, decorationStyle } from '../../values/styles'
import { Box } from '../Box'
import { child } from '../elementReaders'
import { type Drawn, kind } from '../kinds'
import styles from './boxes.module.css'

const decoratedBoxTable = { color: colour, decoration: boxDecoration, child }

/** The decoration is on a layer of its own, so that its frame takes no room from the child. */
const DecoratedBox = ({ color, decoration, child }: Drawn<typeof decoratedBoxTable>) => (
  <Box>
    <div className={styles.layer} style={decorationStyle(decoration, color ?? 'transparent')} data-painted />
    {child}
  </Box>
)

const ForegroundDecoratedBox = ({ color, decoration, child }: Drawn<typeof decoratedBoxTable>) => (
  <Box>
    {child}
    <div className={styles.layer} style={decorationStyle(decoration, color ?? 'transparent')} />
  </Box>
)

const clipRoundedRectangleTable = { borderRadius: radius, child }

const ClipRoundedRectangle = ({ borderRadius, child }: Drawn<typeof clipRoundedRectangleTable>) => (
  <Box passesTaps className={styles.clip} style={{ borderRadius }}>
    {child}
  </Box>
)

const clipOvalTable = { child }

const ClipOval = ({ child }: Drawn<typeof clipOvalTable>) => (
  <Box passesTaps className={styles.clip} style={{ borderRadius: '50%' }}>
    {child}
  </Box>
)

const absorbPointerTable = { absorbing: or(flag, true), child }

const AbsorbPointer = ({ absorbing, child }: Drawn<typeof absorbPointerTable>) => (
  <Box passesTaps={!absorbing} className={absorbing ? styles.absorbing : ''}>
    {child}
  </Box>
)

export const boxElements = {
  decorated_box: kind(decoratedBoxTable, DecoratedBox),
  foreground_decorated_box: kind(decoratedBoxTable, ForegroundDecoratedBox),
  colored_box: kind(decoratedBoxTable, DecoratedBox),
  clip_r_rect: kind(clipRoundedRectangleTable, ClipRoundedRectangle),
  clip_oval: kind(clipOvalTable, ClipOval),
  absorb_pointer: kind(absorbPointerTable, AbsorbPointer),
}
