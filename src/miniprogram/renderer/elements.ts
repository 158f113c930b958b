import { barElements } from './elements/bars'
import { boxElements } from './elements/boxes'
import { buttonElements } from './elements/buttons'
import { dropdownElements } from './elements/dropdown'
import { frameElements } from './elements/frame'
import { gestureElements } from './elements/gestures'
import { layoutElements } from './elements/layout'
import { movingElements } from './elements/moving'
import { paintElements } from './elements/painting'
import { pickerElements } from './elements/pickers'
import { pictureElements } from './elements/pictures'
import { refreshElements } from './elements/refreshing'
import { scrollElements } from './elements/scrolling'
import { sliverElements } from './elements/slivers'
import { statusElements } from './elements/status'
import { tabElements } from './elements/tabs'
import { textElements } from './elements/text'
import { textInputElements } from './elements/textInput'
import { tileElements } from './elements/tiles'
import { MiniAppElementRegistry } from './kinds'

/** All families of elements. Add new ones here. */
const elements = {
  ...layoutElements,
  ...boxElements,
  ...gestureElements,
  ...paintElements,
  ...buttonElements,
  ...tileElements,
  ...dropdownElements,
  ...barElements,
  ...textElements,
  ...textInputElements,
  ...pictureElements,
  ...pickerElements,
  ...movingElements,
  ...frameElements,
  ...scrollElements,
  ...sliverElements,
  ...refreshElements,
  ...tabElements,
  ...statusElements,
}

/** Call this before a mini-program starts. */
export const registerElements = () => MiniAppElementRegistry.register(elements)
