import { isTabletLayout } from '../look/layout'
import { NamedScreen } from '../navigator/NamedScreen'
import { navigation } from '../navigator/NavigationService'
import type { RouteName, RouteTable } from '../navigator/routes'
import type { TextKey } from '../texts/keys'
import { translate } from '../texts/LanguageController'
import { DialogTitleBar } from './DialogTitleBar'
import { PopupDialog, type PopupDialogProps } from './PopupDialog'

/** Shows one thing without leading away: on the phone as a page, on the tablet in a dialog. */
export const openDetail = <Name extends RouteName>(
  name: Name,
  args: RouteTable[Name]['args'],
  frame: DetailFrame,
) => (isTabletLayout() ? showInDialog(name, args, frame) : navigation.open(name, ...([args] as never)))

/** A page inside a large dialog. */
export const showInDialog = <Name extends RouteName>(
  name: Name,
  args: RouteTable[Name]['args'],
  { title, width = '75%', radius }: DetailFrame,
) =>
  navigation.show<RouteTable[Name]['result']>(
    (close) => (
      <PopupDialog width={width} height="100%" radius={radius}>
        <DialogTitleBar title={translate(title)} />
        <NamedScreen name={name} args={args} close={close} />
      </PopupDialog>
    ),
    { leaveBy: 'back' },
  )

interface DetailFrame extends Pick<PopupDialogProps, 'width' | 'radius'> {
  title: TextKey
}
