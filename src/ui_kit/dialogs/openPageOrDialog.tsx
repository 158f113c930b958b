import type { ReactNode } from 'react'
import { isTabletLayout } from '../look/layout'
import { navigation } from '../navigator/NavigationService'
import { DetailPage, type DetailPageProps } from './DetailPage'

/**
 * Like `navigation.openDetail`, for a screen that has no name in the `RouteTable`.
 *
 *   const groups = await openPageOrDialog<Groups>(t('groups'), (close) => <GroupPicker onPick={close} />)
 */
export function openPageOrDialog<Result = void>(
  title: string,
  render: (close: (result?: Result) => void) => ReactNode,
  size?: Pick<DetailPageProps, 'width' | 'height'>,
) {
  const draw = (close: (result?: Result) => void) => (
    <DetailPage title={title} {...size}>
      {render(close)}
    </DetailPage>
  )
  return isTabletLayout()
    ? navigation.show<Result>(draw, { leaveBy: 'back' })
    : navigation.openPage<Result>(draw)
}
