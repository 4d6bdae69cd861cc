const changeLibrary = require('./changeLibrary');

// Android's video calls notice headphones during the first talk alone, and never those at a USB port or such as come
// without a wire later on.
const HEADPHONES = [
  [
    '    public void setAudioType() {',
    `    private final java.util.Set<Integer> headsets = new java.util.HashSet<>();

    private final android.media.AudioDeviceCallback headphones = new android.media.AudioDeviceCallback() {
        @Override
        public void onAudioDevicesAdded(AudioDeviceInfo[] devices) {
            setAudioType();
        }

        @Override
        public void onAudioDevicesRemoved(AudioDeviceInfo[] devices) {
            setAudioType();
        }
    };

    public void setAudioType() {`,
  ],
  [
    'if (deviceType == AudioDeviceInfo.TYPE_WIRED_HEADSET ||',
    `if (deviceType == AudioDeviceInfo.TYPE_USB_HEADSET ||
                deviceType == AudioDeviceInfo.TYPE_BLE_HEADSET ||
                deviceType == AudioDeviceInfo.TYPE_WIRED_HEADSET ||`,
  ],
  // With their microphone everything sounds like a telephone. Those who only listen do without it.
  [
    `                audioManager.startBluetoothSco();
                audioManager.setBluetoothScoOn(true);
                has`,
    `                if (localAudioTrack != null && headsets.add(devicesInfo[i].getId())) {
                    audioManager.startBluetoothSco();
                    audioManager.setBluetoothScoOn(true);
                }
                has`,
  ],
  [
    'getContext().registerReceiver(myNoisyAudioStreamReceiver, intentFilter);',
    'audioManager.registerAudioDeviceCallback(headphones, handler);',
  ],
  [
    `            try {
                if (myNoisyAudioStreamReceiver != null) {
                    getContext().unregisterReceiver(myNoisyAudioStreamReceiver);
                }
                myNoisyAudioStreamReceiver = null;
            } catch (Exception e) {
                // already registered
                e.printStackTrace();
            }`,
    `            audioManager.unregisterAudioDeviceCallback(headphones);
            headsets.clear();`,
  ],
];

// Those who only listen heard the others as in a phone call, quietly at their ear.
const LISTENERS = [
  [
    `        setAudioFocus(enableAudio);
        connectToRoom();`,
    `        setAudioFocus(enableAudio);
        if (!enableAudio) {
            setAudioType();
            audioManager.registerAudioDeviceCallback(headphones, handler);
        }
        connectToRoom();`,
  ],
];

// Where nobody talks, the phone's buttons turned a call that was silent, and left the stream as loud as it was. Without
// a wish they turn what is heard.
const VOLUME_BUTTONS = [
  [
    `            if (room != null) {
                themedReactContext.getCurrentActivity().setVolumeControlStream(AudioManager.STREAM_VOICE_CALL);`,
    `            if (room != null) {
                themedReactContext.getCurrentActivity().setVolumeControlStream(AudioManager.USE_DEFAULT_STREAM_TYPE);`,
  ],
  [
    `setVolumeControlStream(AudioManager.STREAM_VOICE_CALL);
                }

                localParticipant = `,
    `setVolumeControlStream(AudioManager.USE_DEFAULT_STREAM_TYPE);
                }

                localParticipant = `,
  ],
];

// Whoever answered the phone heard the circle talk into the call, and after it only quietly at their ear.
const PHONE_CALLS = [
  [
    '        Log.e(TAG, "onAudioFocusChange: focuschange: " + focusChange);',
    `        toggleRemoteAudio(focusChange != AudioManager.AUDIOFOCUS_LOSS_TRANSIENT);
        if (focusChange == AudioManager.AUDIOFOCUS_GAIN) setAudioType();`,
  ],
];

// What the script asks of a view waits until the app is on the screen again, and so would the end of a call that its
// user has left for as long as a room waits for anybody.
const AWAY = [
  [
    `    @Override
    public void onHostResume() {`,
    `    private final Runnable leave = () -> {
        if (room != null) disconnect();
    };

    @Override
    public void onHostResume() {
        handler.removeCallbacks(leave);`,
  ],
  [
    '    public void onHostPause() {',
    `    public void onHostPause() {
        handler.postDelayed(leave, 90_000);`,
  ],
  [
    '    public void onHostDestroy() {',
    `    public void onHostDestroy() {
        // Gone with its screen, it would end the app when the next screen goes.
        themedReactContext.removeLifecycleEventListener(this);
        audioManager.unregisterAudioDeviceCallback(headphones);
        handler.removeCallbacks(leave);`,
  ],
];

// A phone may tell late that a call has ended, when the next one is under way. That one could not be left any more.
const EARLIER = `                if (CustomTwilioVideoView.room != null && room != CustomTwilioVideoView.room) return;
`;

// The camera and the microphone stayed on after a call that had failed or broken off.
const BROKEN = [
  [
    `                // No need to connect to room if video creation failed
`,
    `                // Where there is no camera, there is no call.
                disconnect();
`,
  ],
  [
    `            public void onConnectFailure(Room room, TwilioException e) {
`,
    `            public void onConnectFailure(Room room, TwilioException e) {
${EARLIER}                if (room == CustomTwilioVideoView.room) {
                    disconnect();
                    CustomTwilioVideoView.room = null;
                }
`,
  ],
  [
    `            public void onDisconnected(Room room, TwilioException e) {
`,
    `            public void onDisconnected(Room room, TwilioException e) {
${EARLIER}                if (room == CustomTwilioVideoView.room) disconnect();
`,
  ],
];

module.exports = changeLibrary(
  '@twilio/video-react-native-sdk',
  'android/src/main/java/com/twiliorn/library',
  {
    'CustomTwilioVideoView.java': [
      ...HEADPHONES,
      ...LISTENERS,
      ...VOLUME_BUTTONS,
      ...PHONE_CALLS,
      ...AWAY,
      ...BROKEN,
    ],
  },
);
