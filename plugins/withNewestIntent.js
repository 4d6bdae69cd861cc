/**
 * Patches the Kotlin MainActivity of the Android project with three snippets, each placed by its
 * anchor pattern. Together they decide which intent the activity holds: onNewIntent stores the
 * newest, and onCreate swaps a used one for an empty one. Both use Intent by its short name, so
 * they need the import snippet.
 */
const { withMainActivity } = require('expo/config-plugins');
const addLines = require('./addLines');

const FORGET = `    // Whoever returns has followed the link or notice that once started the app.
    val isFromHistory = intent.flags and Intent.FLAG_ACTIVITY_LAUNCHED_FROM_HISTORY != 0
    if (savedInstanceState != null || isFromHistory) setIntent(Intent())`;

/**
 * hasResumed stays true after the first onResume, even while paused.
 */
const TAKE = `  private var hasResumed = false

  override fun onResume() {
    super.onResume()
    hasResumed = true
  }

  // Android may have ended the app behind others. What is tapped then comes before the activity is in front, where
  // the link library crashes and all others miss it. They find it as what started the app.
  override fun onNewIntent(intent: Intent) {
    setIntent(intent)
    if (hasResumed) super.onNewIntent(intent)
  }
`;

const PARTS = [
  { tag: 'intent-import', anchor: /^import android\.os\.Build$/, newSrc: 'import android.content.Intent' },
  { tag: 'intent-taken', anchor: /^class MainActivity/, newSrc: TAKE },
  { tag: 'intent-forgotten', anchor: /override fun onCreate\(/, newSrc: FORGET },
];

/** The app follows the link or notice that was tapped last, and follows it once. */
module.exports = config => withMainActivity(config, addLines(...PARTS.map(part => ({ ...part, offset: 1 }))));
