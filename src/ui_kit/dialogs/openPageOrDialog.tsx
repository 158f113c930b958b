import type { ReactNode } from 'react'
import { isTabletLayout } from '../look/layout'
import { navigation } from '../navigator/NavigationService'
import { DetailPage } from './DetailPage'
import { DialogTitleBar } from './DialogTitleBar'
import { PopupDialog, type PopupDialogProps } from './PopupDialog'

/**
 * `openDetail` for what has no name: a page on the phone, on the tablet a dialog over what is open.
 *
 *   const groups = await openPageOrDialog<Groups>(t('groups'), (close) => <GroupPicker onPick={close} />)
 */
export const openPageOrDialog = <Result = void>(
  title: string,
  render: (close: (result?: Result) => void) => ReactNode,
  { width = '75%', height = '100%' }: Pick<PopupDialogProps, 'width' | 'height'> = {},
) =>
  isTabletLayout()
    ? navigation.show<Result>(
        (close) => (
          <PopupDialog width={width} height={height}>
            <DialogTitleBar title={title} />
            {render(close)}
          </PopupDialog>
        ),
        { leaveBy: 'back' },
      )
    : navigation.openPage<Result>((close) => <DetailPage title={title}>{render(close)}</DetailPage>)
