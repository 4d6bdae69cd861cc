const { withMainApplication } = require('expo/config-plugins');
const addLines = require('./addLines');

const LIMITS = `    val seconds = java.util.concurrent.TimeUnit.SECONDS
    com.facebook.react.modules.network.OkHttpClientProvider.setOkHttpClientFactory {
      com.facebook.react.modules.network.OkHttpClientProvider.createClientBuilder()
        // Leaves time for the server's other address before the app gives up.
        .connectTimeout(20, seconds)
        .readTimeout(30, seconds)
        .build()
    }
    // For how long an answer may take the app says itself. A line that is silent for longer than that is dead.
    val answers = okhttp3.Cache(java.io.File(cacheDir, "http-cache"), 10L * 1024 * 1024)
    com.facebook.react.modules.network.NetworkingModule.setCustomClientBuilder {
      it.readTimeout(0, seconds).pingInterval(30, seconds).cache(answers).addNetworkInterceptor { chain ->
        // The question whether the line still lives waits behind what is being sent. A phone takes up to two megabytes of
        // a photo at once, and where a festival shares the line, these alone need longer than that.
        chain.connection()?.socket()?.sendBufferSize = 128 * 1024
        chain.proceed(chain.request())
      }
    }`;

/**
 * A line can die without a word, as in a tunnel. Android went on asking over it for up to a quarter of an hour after the
 * phone had found a new one. Photos that were on their way never came, and held back all others.
 */
module.exports = config =>
  withMainApplication(
    config,
    addLines({ tag: 'line-limits', anchor: /super\.onCreate\(\)/, offset: 1, newSrc: LIMITS }),
  );
