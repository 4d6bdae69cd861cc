const changeLibrary = require('./changeLibrary');

// Android's map counts each start twice and each end once: after the first look at it, the phone went on finding its
// exact position every second.
module.exports = changeLibrary('@rnmapbox/maps', 'android/src/main/java/com/rnmapbox/rnmbx', {
  'location/LocationManager.kt': [
    ['        isPaused = true\n', '        isPaused = true\n        disable()\n'],
    // Whoever opens the app by a notice or link and leaves it by "Back" closes its window, while the app runs on. The next
    // window's map would never learn where they are.
    [
      '    fun destroy() {\n        dispose();\n        nStarts = -1000;\n',
      '    fun destroy() {\n        pause()\n',
    ],
  ],
  'modules/RNMBXLocationModule.kt': [
    [
      '        locationManager?.startCounted()\n        startLocationManager()\n',
      '        startLocationManager()\n        locationManager?.resume()\n',
    ],
    [
      '    override fun stop() {\n        stopLocationManager()\n',
      '    override fun stop() {\n        stopLocationManager()\n        locationManager?.pause()\n',
    ],
  ],
});
