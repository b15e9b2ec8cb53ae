import { cpSync, readdirSync, rmSync, writeFileSync } from 'node:fs';
import { edit } from './edit.mjs';
import { drawAndroidPictures } from './pictures.mjs';

const main = 'android/app/src/main';

// The map apps that a device's way can be shown in. Phones hide from an app which others are installed, but for those it names.
const mapApps = ['com.autonavi.minimap', 'com.baidu.BaiduMap', 'com.tencent.map'];
const permissions = ['ACCESS_COARSE_LOCATION', 'ACCESS_FINE_LOCATION'];
/** What the push plugin asks for, and neither it nor the app needs. */
const needless = ['ACCESS_BACKGROUND_LOCATION', 'READ_PHONE_STATE', 'GET_TASKS'];

export async function changeAndroidProject({ version, build, background }) {
  edit(`${main}/AndroidManifest.xml`, ({ replace, insert }) => {
    insert(' xmlns:tools="http://schemas.android.com/tools"', /(?<=<manifest[^>]*)>/);
    // The web view's storage holds the token, which must not leave the phone.
    replace(/android:allowBackup="\w+"/, 'android:allowBackup="false"');
    insert('tools:replace="android:allowBackup"\n        ', /android:allowBackup=/);
    // From Android 12 on, a new phone copies it from the old one all the same.
    insert('android:dataExtractionRules="@xml/data_extraction_rules"\n        ', /android:icon=/);
    insert('        <service android:name="cn.jpush.android.service.DaemonService" tools:node="remove" />\n', / *<\/application>/);
    const entries = [
      ...permissions.map(name => `<uses-permission android:name="android.permission.${name}" />`),
      ...needless.map(name => `<uses-permission android:name="android.permission.${name}" tools:node="remove" />`),
      `<queries>${mapApps.map(name => `<package android:name="${name}" />`).join('')}</queries>`,
    ];
    for (const entry of entries) insert(`    ${entry}\n`, /<\/manifest>/);
  });

  edit('android/app/build.gradle', ({ replace }) => {
    replace(/versionCode .*/, `versionCode ${build}`);
    replace(/versionName .*/, `versionName "${version}"`);
    // Plugins for earlier versions of the toolkit, which did not shrink apps, don't say what of theirs must keep its name.
    replace(/minifyEnabled .*/, 'minifyEnabled false');
  });

  // The push plugin is built for an Android Gradle plugin before 9, so the project takes a copy of it with what 9 accepts.
  const copy = 'capacitor-plugin-jpush';
  rmSync(`android/${copy}`, { recursive: true, force: true });
  cpSync(`node_modules/${copy}/android`, `android/${copy}`, { recursive: true });
  edit(`android/${copy}/build.gradle`, ({ replace }) => {
    replace(/proguard-android\.txt/, 'proguard-android-optimize.txt');
    // It names a kind of processor that the tools no longer know.
    replace(/ndk \{[^}]*\}/, '');
    // Only needed for the maker's own push channel, which the plugin leaves out.
    replace(/.*com.huawei.agconnect:agcp.*\n/, '');
    replace(/apply plugin: 'com.huawei.agconnect'\n/, '');
  });
  edit('android/settings.gradle', ({ insert }) => insert(`\nproject(':${copy}').projectDir = new File('${copy}')\n`, /$/));

  edit(`${main}/res/values/styles.xml`, ({ insert }) => {
    // The phone itself reads them, of the theme that the app is launched with.
    const place = /(?<="Theme\.SplashScreen">\s*)<item/;
    insert('<item name="windowSplashScreenBackground">@color/splash_background</item>\n        ', place);
    insert('<item name="windowSplashScreenAnimatedIcon">@drawable/splash_icon</item>\n        ', place);
  });
  // Of the toolkit's own pictures none may stay: they would be shown instead, or beside ours refused.
  for (const folder of readdirSync(`${main}/res`)) {
    for (const old of ['splash.png', 'ic_launcher_background.xml', 'ic_launcher_foreground.xml']) {
      rmSync(`${main}/res/${folder}/${old}`, { force: true });
    }
  }
  cpSync('phone/android-res', `${main}/res`, { recursive: true });
  const colour = `<resources><color name="splash_background">${background}</color></resources>\n`;
  writeFileSync(`${main}/res/values/splash.xml`, colour);
  await drawAndroidPictures(`${main}/res`, background);
}
