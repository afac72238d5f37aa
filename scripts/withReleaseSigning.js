/**
 * Lets Gradle and Xcode refuse a release that doesn't fit the generated project, and signs Android's with the owner's
 * key: the template would use its debug key, which everyone has.
 */
const {withAppBuildGradle, withDangerousMod, withXcodeProject} = require('expo/config-plugins');

const {noteSettings} = require('./nativeRelease');

const GRADLE = `
// Release: begin
def releaseScript = new File(rootDir.parentFile, 'scripts/nativeRelease.js').path
def variables = System.getenv().collect { name, value -> "$name=$value".toString() }
def ownKey = new groovy.json.JsonSlurper().parseText(['node', releaseScript, 'own-key'].execute(variables, rootDir).text)
if (ownKey) {
    def signing = android.signingConfigs.maybeCreate('release')
    signing.storeFile = new File(ownKey.storeFile)
    signing.storePassword = ownKey.storePassword
    signing.keyAlias = ownKey.keyAlias
    signing.keyPassword = ownKey.keyPassword
    android.buildTypes.release.signingConfig = signing
}
def checkRelease = tasks.register('checkRelease', Exec) {
    commandLine 'node', releaseScript, 'android'
}
tasks.matching { it.name ==~ /pre\\w*ReleaseBuild/ }.configureEach { it.dependsOn checkRelease }
// Release: end
`;
const EARLIER_GRADLE = /\n\/\/ Release: begin[^]*\/\/ Release: end\n/;

/** Reads the same files as the phase that bundles the app, as they may hold settings too. */
const XCODE = `case "$CONFIGURATION" in *Debug*) exit 0 ;; esac
for file in "$PROJECT_DIR/.xcode.env" "$PROJECT_DIR/.xcode.env.local" "$PROJECT_DIR/.xcode.env.updates"; do
  if [ -f "$file" ]; then . "$file"; fi
done
"$NODE_BINARY" "$PROJECT_DIR/../scripts/nativeRelease.js" ios
`;
const XCODE_PHASE = 'Check the release settings';

function addXcodePhase(project) {
  const phases = project.hash.project.objects.PBXShellScriptBuildPhase;
  const isThere = Object.values(phases).some(({name}) => name?.includes(XCODE_PHASE));
  if (isThere) return;
  const {buildPhase} = project.addBuildPhase([], 'PBXShellScriptBuildPhase', XCODE_PHASE, null, {
    shellPath: '/bin/sh',
    shellScript: '',
  });
  Object.assign(buildPhase, {shellScript: JSON.stringify(XCODE), alwaysOutOfDate: 1});
  // It comes first, before minutes of compiling.
  const order = project.getFirstTarget().firstTarget.buildPhases;
  order.unshift(order.pop());
}

const withNotedSettings = (config, platform) =>
  withDangerousMod(config, [
    platform,
    (project) => {
      noteSettings(platform, project.modRequest.platformProjectRoot);
      return project;
    },
  ]);

module.exports = (config) => {
  const noted = ['android', 'ios'].reduce(withNotedSettings, config);
  const checkedByGradle = withAppBuildGradle(noted, (gradle) => {
    gradle.modResults.contents = gradle.modResults.contents.replace(EARLIER_GRADLE, '') + GRADLE;
    return gradle;
  });
  return withXcodeProject(checkedByGradle, (xcode) => {
    addXcodePhase(xcode.modResults);
    return xcode;
  });
};
