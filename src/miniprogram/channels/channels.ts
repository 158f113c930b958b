import { watchKeyboard } from '../../platform/keyboard'
import { type MakeChannel, MiniAppChannelRegistry } from '../protocol/MiniAppChannelRegistry'
import { appShellChannels } from './appShell'
import { downloadChannels } from './downloads'
import { fileChannels } from './files'
import { transferChannels } from './transfers'

const platformDetection: MakeChannel = () => ({
  methods: { check_android_platform: () => true, check_ios_platform: () => false },
})

const keyboardVisibility: MakeChannel = () => ({
  listen: (tell) =>
    watchKeyboard((result) => tell({ type: 'on_keyboard_visibility_changed', message: { result } })),
})

/** All channels that answer scripts. Add new ones here. */
const channels = {
  platform_detection_method_channel: platformDetection,
  keyboard_visibility_event_channel: keyboardVisibility,
  ...appShellChannels,
  ...fileChannels,
  ...transferChannels,
  ...downloadChannels,
}

/** Call this before a mini-program starts. */
export function registerChannels() {
  for (const [name, make] of Object.entries(channels)) MiniAppChannelRegistry.register(name, make)
}
