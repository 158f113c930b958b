import { useEffect, useState } from 'react'

/**
 * Returns another number each time people come back to the application after a minute or more, from another tab or a
 * locked device. File pickers, the camera and the phone's own dialogs usually hide the page for a shorter time.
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
