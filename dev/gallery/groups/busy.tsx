import { DotsLoadingIndicator } from '../../../src/ui_kit/busy/DotsLoadingIndicator'
import { LoadingOverlay } from '../../../src/ui_kit/busy/LoadingOverlay'
import { LogoLoadingIndicator } from '../../../src/ui_kit/busy/LogoLoadingIndicator'
import { StepIndicator } from '../../../src/ui_kit/busy/StepIndicator'
import { longText } from '../samples'
import type { Group } from '../table'

export const busy: Group = {
  LogoLoadingIndicator: {
    small: <LogoLoadingIndicator size={40} />,
    'with a message': <LogoLoadingIndicator message="Đang ký văn bản, vui lòng không tắt ứng dụng" />,
  },
  DotsLoadingIndicator: {
    loading: <DotsLoadingIndicator />,
  },
  StepIndicator: {
    first: (
      <div style={{ color: 'var(--brand)' }}>
        <StepIndicator count={2} current={0} />
      </div>
    ),
    'second, on blue': (
      <div style={{ background: 'var(--brand)', color: 'var(--white)' }}>
        <StepIndicator count={2} current={1} />
      </div>
    ),
  },
  LoadingOverlay: {
    loading: () => LoadingOverlay.begin('Đang gửi'),
    'very long text': () => LoadingOverlay.begin(longText),
  },
}
