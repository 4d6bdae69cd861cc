/**
 * Patches the web view's Java client so that a page's wish for camera, microphone or position
 * first goes through a dialog. One change adds the method ask, and the other two hand it their
 * former grant as a callback. The first half of each pair must match the library's text to the
 * space, or the build stops with an error.
 */
const changeLibrary = require('./changeLibrary');

/**
 * Yes is remembered by the question's text, so by host and kind, for as long as this client object
 * lives. No is not remembered, and the page's next request asks again. Without a living activity
 * there is nothing to show a dialog on, so the answer is no, as it is when the dialog is
 * cancelled.
 */
const ASK = `    private final java.util.Set<String> allowed = new java.util.HashSet<>();

    private void ask(String question, Runnable allow, Runnable refuse) {
        if (allowed.contains(question)) {
            allow.run();
            return;
        }
        Activity activity = this.mWebView.getThemedReactContext().getCurrentActivity();
        if (activity == null || activity.isFinishing()) {
            refuse.run();
            return;
        }
        new android.app.AlertDialog.Builder(activity)
            .setMessage(question)
            .setPositiveButton("Allow", (dialog, button) -> {
                allowed.add(question);
                allow.run();
            })
            .setNegativeButton("Don’t allow", (dialog, button) -> refuse.run())
            .setOnCancelListener(dialog -> refuse.run())
            .show();
    }

`;

const REQUEST = `    @Override
    public void onPermissionRequest(final PermissionRequest request) {
`;

/**
 * The answer comes after grantedPermissions has been set to null, so the list is copied first for
 * the callback to use.
 */
const CAMERA = [
  `            request.grant(grantedPermissions.toArray(new String[0]));
            grantedPermissions = null;
            return;`,
  `            String[] granted = grantedPermissions.toArray(new String[0]);
            grantedPermissions = null;
            ask(
                "Let " + request.getOrigin().getHost() + " use your camera and microphone?",
                () -> request.grant(granted),
                request::deny
            );
            return;`,
];

const POSITION = [
  `            callback.invoke(origin, true, false);
        }
    }`,
  `            ask(
                "Let " + Uri.parse(origin).getHost() + " know where you are?",
                () -> callback.invoke(origin, true, false),
                () -> callback.invoke(origin, false, false)
            );
        }
    }`,
];

/**
 * On Android each page that is shown in the app had, without a question, all that the app itself may use: the camera, the
 * microphone and the position. iPhones ask.
 */
module.exports = changeLibrary(
  'react-native-webview',
  'android/src/main/java/com/reactnativecommunity/webview',
  { 'RNCWebChromeClient.java': [[REQUEST, ASK + REQUEST], CAMERA, POSITION] },
);
