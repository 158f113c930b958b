import { useState } from 'react'
import { createRoot } from 'react-dom/client'

createRoot(document.getElementById('root') as HTMLElement).render(<Page />)

function Page() {
  const [isPressed, setIsPressed] = useState(false)
  return (
    <button type="submit" onClick={() => setIsPressed(true)}>
      Ready
      {isPressed && <span role="alert">Pressed</span>}
    </button>
  )
}
