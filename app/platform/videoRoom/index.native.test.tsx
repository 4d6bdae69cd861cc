// @vitest-environment jsdom
import { render } from '@testing-library/react';
import type { TwilioVideo, TwilioVideoProps } from '@twilio/video-react-native-sdk';
import { createRef, useImperativeHandle, type Ref } from 'react';
import { Platform } from 'react-native';
import { expect, test, vi } from 'vitest';

import { VideoConnection } from './index.native';
import type { VideoRoom } from './types';

/** Which camera a phone uses, by what its package does there. */
const phone = vi.hoisted(() => ({ camera: 'front' }));

vi.mock('expo-keep-awake', () => ({}));
vi.mock('@twilio/video-react-native-sdk', () => ({
  TwilioVideo({ ref, onCameraDidStart, onCameraSwitched }: TwilioVideoProps & { ref: Ref<object> }) {
    const start = (camera: string) => {
      phone.camera = camera;
      onCameraDidStart?.();
    };
    useImperativeHandle(ref, () => ({
      connect: ({ cameraType = 'front' }: Parameters<TwilioVideo['connect']>[0]) => start(cameraType),
      disconnect() {},
      setLocalVideoEnabled: (isOn: boolean) => isOn && start(Platform.OS === 'ios' ? 'front' : phone.camera),
      flipCamera() {
        phone.camera = phone.camera === 'front' ? 'back' : 'front';
        onCameraSwitched?.({ isBackCamera: phone.camera === 'back' });
      },
    }));
    return null;
  },
}));

test.each(['android', 'ios'] as const)('on %s a call goes on with the camera that was chosen', os => {
  Platform.OS = os;
  const ref = createRef<VideoRoom>();
  render(<VideoConnection ref={ref} onEvent={() => {}} />);
  const options = { room: 'circle', token: 'key', isCameraOn: true, isMicrophoneOn: true };
  const connect = () => ref.current?.connect(options);
  const flip = () => ref.current?.flipCamera();
  const lookAway = () => [false, true].forEach(isOn => ref.current?.turnCamera(isOn));
  const seen = [connect, lookAway, flip, lookAway, lookAway, connect, flip, connect].map(step => {
    step();
    return phone.camera;
  });
  expect(seen).toEqual(['front', 'front', 'back', 'back', 'back', 'back', 'front', 'front']);
});
