const { CodeGenerator, withMainActivity } = require('expo/config-plugins');

const CODE = `  private var hasResumed = false

  override fun onResume() {
    super.onResume()
    hasResumed = true
  }

  override fun onNewIntent(intent: android.content.Intent) {
    setIntent(intent)
    if (hasResumed) super.onNewIntent(intent)
  }
`;

// Android may end the app behind other apps. A notice, a link or the app's icon that is tapped then comes before the
// activity is in front, where the link library crashes and all others miss it. They find it as what started the app.
module.exports = config =>
  withMainActivity(config, activity => {
    activity.modResults.contents = CodeGenerator.mergeContents({
      src: activity.modResults.contents,
      newSrc: CODE,
      tag: 'newest-intent',
      anchor: /class MainActivity/,
      offset: 1,
      comment: '//',
    }).contents;
    return activity;
  });
