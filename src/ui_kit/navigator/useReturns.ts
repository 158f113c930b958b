import { useEffect, useState } from 'react'

/**
 * Another number each time somebody comes back to the application after a minute or more: from another tab, or to a device that
 * was locked. File pickers, the camera and the phone's own questions hide it too, but hardly for so long.
 */
export function useReturns() {
  const [returns, setReturns] = useState(0)
  useEffect(() => {
    let leftAt = Number.POSITIVE_INFINITY
    const follow = () => {
      if (document.hidden) leftAt = Date.now()
      else if (Date.now() - leftAt >= aMinute) setReturns((returns) => returns + 1)
    }
    document.addEventListener('visibilitychange', follow)
    return () => document.removeEventListener('visibilitychange', follow)
  }, [])
  return returns
}

const aMinute = 60_000
