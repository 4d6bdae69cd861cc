// @vitest-environment jsdom
import { render } from '@testing-library/react';
import type { TwilioVideo, TwilioVideoProps } from '@twilio/video-react-native-sdk';
import { createRef, useImperativeHandle, type Ref } from 'react';
import { Platform } from 'react-native';
import { expect, test, vi } from 'vitest';

import { VideoConnection } from './index.native';
import type { VideoRoom, VideoRoomEvent } from './types';

/** Which camera a phone uses, by what its package does there. */
const phone = vi.hoisted(() => ({ camera: 'front', isTurning: false, fail: () => {} }));

vi.mock('expo-keep-awake', () => ({}));
vi.mock('@twilio/video-react-native-sdk', () => ({
  TwilioVideo({ ref, ...tell }: TwilioVideoProps & { ref: Ref<object> }) {
    // Lets a test raise a camera error at any time, also without a flip.
    phone.fail = () => tell.onCameraDidStopRunning?.({ error: 'Camera error' });
    const start = (camera: string) => {
      phone.camera = camera;
      tell.onCameraDidStart?.();
    };
    useImperativeHandle(ref, () => ({
      connect: ({ cameraType = 'front' }: Parameters<TwilioVideo['connect']>[0]) => start(cameraType),
      disconnect() {},
      // Turning the video on again starts the front camera on iOS, but the last one on Android.
      // For the same result on both, the component has to restore the choice itself.
      setLocalVideoEnabled: (isOn: boolean) => isOn && start(Platform.OS === 'ios' ? 'front' : phone.camera),
      flipCamera() {
        // A flip during another one fails through the same callback as a broken camera, so the
        // component has to tell the two apart.
        if (phone.isTurning) return phone.fail();
        phone.camera = phone.camera === 'front' ? 'back' : 'front';
        return tell.onCameraSwitched?.({ isBackCamera: phone.camera === 'back' });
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
  // Turns the camera off and on again, as when somebody leaves the picture for a moment.
  const lookAway = () => [false, true].forEach(isOn => ref.current?.turnCamera(isOn));
  // The steps share one phone and build on each other, so their order matters.
  const seen = [connect, lookAway, flip, lookAway, lookAway, connect, flip, connect].map(step => {
    step();
    return phone.camera;
  });
  // The first flip gives `back`, which outlasts two looks away and a new connection; the second
  // gives `front`, which the last connection keeps.
  expect(seen).toEqual(['front', 'front', 'back', 'back', 'back', 'back', 'front', 'front']);
});

test('a camera that is asked to turn while it still does has not failed', () => {
  const ref = createRef<VideoRoom>();
  const events: VideoRoomEvent[] = [];
  render(<VideoConnection ref={ref} onEvent={event => events.push(event)} />);
  phone.isTurning = true;
  ref.current?.flipCamera();
  // The error that the flip itself caused is swallowed.
  expect(events).toEqual([]);
  // The same error without a new flip is a real failure and must be told, so the exception may not
  // outlast its flip.
  phone.fail();
  expect(events).toEqual([{ type: 'deviceFailed', device: 'camera' }]);
});
