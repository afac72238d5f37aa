/** Signs an Android release with the owner's key. The template would use its debug key, which everyone has. */
const {withAppBuildGradle} = require('expo/config-plugins');

const NEEDED = ['ANDROID_KEYSTORE', 'ANDROID_KEYSTORE_PASSWORD', 'ANDROID_KEY_ALIAS'];

/**
 * Gradle reads the variables itself, so that no password is written into a file. It also checks them itself, as a
 * project that was generated for development can be built as a release later.
 */
const signing = (release) => `
// Release signing: begin
if (${release ? 'true' : "System.getenv('EXPO_PUBLIC_RELEASE') == '1'"}) {
    def missing = [${NEEDED.map((name) => `'${name}'`).join(', ')}].findAll { !System.getenv(it) }
    if (missing) throw new GradleException('An Android release needs ' + missing.join(', '))
    def ownKey = android.signingConfigs.maybeCreate('release')
    ownKey.storeFile = rootDir.parentFile.toPath().resolve(System.getenv('ANDROID_KEYSTORE')).toFile()
    ownKey.storePassword = System.getenv('ANDROID_KEYSTORE_PASSWORD')
    ownKey.keyAlias = System.getenv('ANDROID_KEY_ALIAS')
    ownKey.keyPassword = System.getenv('ANDROID_KEY_PASSWORD') ?: System.getenv('ANDROID_KEYSTORE_PASSWORD')
    android.buildTypes.release.signingConfig = ownKey
}
// Release signing: end
`;

const EARLIER_SIGNING = /\n\/\/ Release signing: begin[^]*\/\/ Release signing: end\n/;

module.exports = (config, {release}) =>
  withAppBuildGradle(config, (gradle) => {
    const missing = NEEDED.filter((name) => !process.env[name]);
    if (release && missing.length > 0) throw new Error(`An Android release needs ${missing.join(', ')}`);
    gradle.modResults.contents = gradle.modResults.contents.replace(EARLIER_SIGNING, '') + signing(release);
    return gradle;
  });
