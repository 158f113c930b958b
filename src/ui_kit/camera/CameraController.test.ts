import { expect, test, vi } from 'vitest'
import { CameraController } from './CameraController'

function startCameras() {
  const cameras: { close: ReturnType<typeof vi.fn>; arrive(): void }[] = []
  const controller = new CameraController(
    () =>
      new Promise((resolve) => {
        const camera = { stream: {} as MediaStream, close: vi.fn() }
        cameras.push({ close: camera.close, arrive: () => resolve(camera) })
      }),
  )
  return { cameras, controller }
}

test('the camera is released while the page is hidden, and when it closes', async () => {
  const { cameras, controller } = startCameras()
  const shown = controller.visibilityChanged(true)
  cameras[0]?.arrive()
  await shown
  expect(controller.state.stream).not.toBeNull()

  await controller.visibilityChanged(false)
  expect(cameras[0]?.close).toHaveBeenCalledOnce()
  expect(controller.state.stream).toBeNull()

  const again = controller.visibilityChanged(true)
  cameras[1]?.arrive()
  await again
  controller.dispose()
  expect(cameras[1]?.close).toHaveBeenCalledOnce()
})

test.each([
  ['the page is hidden', (controller: CameraController) => controller.visibilityChanged(false)],
  ['the page is left', (controller: CameraController) => controller.dispose()],
])('a camera that opens after %s is closed at once', async (_, leave) => {
  const { cameras, controller } = startCameras()
  const shown = controller.visibilityChanged(true)
  await leave(controller)
  cameras[0]?.arrive()
  await shown
  expect(cameras[0]?.close).toHaveBeenCalledOnce()
  expect(controller.state.stream).toBeNull()
})

test('if the camera does not start, there is a reason', async () => {
  const controller = new CameraController(async () => {
    throw new DOMException('', 'NotReadableError')
  })
  await controller.visibilityChanged(true)
  expect(controller.state).toMatchObject({ stream: null, failure: 'NotReadableError: ' })
})

test('two quick taps take one picture, and a failure leaves the camera usable', async () => {
  const { controller } = startCameras()
  const failed = vi.fn()
  controller.onNotice(failed)
  const onCaptured = vi.fn()
  const take = vi.fn(async () => 'picture')
  const taken = [controller.captureRequested(take, onCaptured), controller.captureRequested(take, onCaptured)]
  expect(controller.state.isCapturing).toBe(true)
  await Promise.all(taken)
  expect(onCaptured.mock.calls).toEqual([['picture']])

  await controller.captureRequested(() => Promise.reject(new Error('dark')), onCaptured)
  expect(failed.mock.calls).toEqual([['captureFailed']])
  expect(controller.state.isCapturing).toBe(false)
  await controller.captureRequested(take, onCaptured)
  expect(onCaptured).toHaveBeenCalledTimes(2)
})
