// Runs after each `cap add`, `cap update` and `cap sync`: the phone projects are generated, what the app asks of them stands here.
import { existsSync, readFileSync, writeFileSync } from 'node:fs';

const location = 'Requires geolocation to update your location info';

// The map apps that a device's way can be shown in. Phones hide from an app which others are installed, but for those it names.
const mapApps = { android: ['com.autonavi.minimap', 'com.baidu.BaiduMap', 'com.tencent.map'], ios: ['iosamap', 'baidumap', 'qqmap'] };

const projects = [
  {
    file: 'android/app/src/main/AndroidManifest.xml',
    end: '</manifest>',
    entries: [
      ...['ACCESS_COARSE_LOCATION', 'ACCESS_FINE_LOCATION'].map(name => `<uses-permission android:name="android.permission.${name}" />`),
      `<queries>${mapApps.android.map(name => `<package android:name="${name}" />`).join('')}</queries>`,
    ],
  },
  {
    file: 'ios/App/App/Info.plist',
    end: '</dict>\n</plist>',
    entries: [
      ...Object.entries({
        NSCameraUsageDescription: 'Requires camera to take photos for upload',
        NSPhotoLibraryUsageDescription: 'Requires photo library to choose photos for upload',
        NSPhotoLibraryAddUsageDescription: 'Requires photo library to choose photos for upload',
        NSLocationWhenInUseUsageDescription: location,
        NSLocationAlwaysAndWhenInUseUsageDescription: location,
      }).map(([key, text]) => `<key>${key}</key>\n\t<string>${text}</string>`),
      `<key>LSApplicationQueriesSchemes</key>\n\t<array>${mapApps.ios.map(name => `<string>${name}</string>`).join('')}</array>`,
      // What `cleartext` is to Android: local domains speak http only.
      '<key>NSAppTransportSecurity</key>\n\t<dict><key>NSAllowsArbitraryLoads</key><true/></dict>',
    ],
  },
];

for (const { file, end, entries } of projects) {
  if (!existsSync(file)) continue;
  const project = readFileSync(file, 'utf8');
  const missing = entries.filter(entry => !project.includes(entry.split('\n')[0]));
  const at = project.lastIndexOf(end);
  writeFileSync(file, project.slice(0, at) + missing.map(entry => `\t${entry}\n`).join('') + project.slice(at));
}

// The oldest iOS that the build is made for. On those before, which a generated project accepts, the app might not even start.
const iosVersion = '17';
const versions = {
  'ios/App/App.xcodeproj/project.pbxproj': /(?<=IPHONEOS_DEPLOYMENT_TARGET = )\d+/g,
  'ios/App/CapApp-SPM/Package.swift': /(?<=\.iOS\(\.v)\d+/,
};
for (const [file, version] of Object.entries(versions)) {
  if (existsSync(file)) writeFileSync(file, readFileSync(file, 'utf8').replace(version, iosVersion));
}
