import { cpSync } from 'node:fs';
import { edit } from './edit.mjs';
import { drawIosPictures } from './pictures.mjs';

/** The oldest iOS that the build is made for. On those before, which a generated project accepts, the app might not even start. */
const iosVersion = 17;

const location = 'Requires your location to show you on the map, and to record where you clock in';
/** What the phone says when it asks for a permission, in Chinese by `InfoPlist.strings`. */
const purposes = {
  NSCameraUsageDescription: 'Requires camera to take photos for upload',
  NSPhotoLibraryUsageDescription: 'Requires photo library to choose photos for upload',
  NSPhotoLibraryAddUsageDescription: 'Requires photo library to choose photos for upload',
  NSLocationWhenInUseUsageDescription: location,
  NSLocationAlwaysAndWhenInUseUsageDescription: location,
};
// The map apps that a device's way can be shown in. Phones hide from an app which others are installed, but for those it names.
const mapApps = ['iosamap', 'baidumap', 'qqmap'];

export async function changeIosProject({ version, build, background, hasPush }) {
  cpSync('phone/ios-app', 'ios/App/App', { recursive: true });
  await drawIosPictures('ios/App/App/Assets.xcassets', background);
  edit('ios/App/CapApp-SPM/Package.swift', ({ replace }) => replace(/\.iOS\(\.v\d+/, `.iOS(.v${iosVersion}`));
  edit('ios/App/App/Info.plist', ({ set }) => {
    const entries = {
      ...Object.fromEntries(Object.entries(purposes).map(([key, text]) => [key, `<string>${text}</string>`])),
      LSApplicationQueriesSchemes: `<array>${mapApps.map(name => `<string>${name}</string>`).join('')}</array>`,
      // What `cleartext` is to Android: local domains speak http only.
      NSAppTransportSecurity: '<dict><key>NSAllowsArbitraryLoads</key><true/></dict>',
    };
    for (const [key, value] of Object.entries(entries)) {
      set(`\t<key>${key}</key>\n\t${value}\n`, new RegExp(`\t<key>${key}</key>\n.*\n`), /<\/dict>\s*<\/plist>/);
    }
  });
  edit('ios/App/App.xcodeproj/project.pbxproj', project => {
    project.replace(/(?<=IPHONEOS_DEPLOYMENT_TARGET = )[\d.]+/g, `${iosVersion}.0`);
    project.replace(/(?<=MARKETING_VERSION = )[^;]+/g, version);
    project.replace(/(?<=CURRENT_PROJECT_VERSION = )[^;]+/g, build);
    packFiles(project);
  });
  if (hasPush) allowPush();
}

/** Enters the files of `ios-app` in the project, in Xcode's own words: what isn't there isn't packed. */
function packFiles({ insert }) {
  const [manifest, texts, chinese] = ['1', '2', '3'].map(number => `48414C56414E45000000000${number}`);
  const refer = (file, name, what) =>
    insert(
      `\t\t${file} /* ${name} */ = {isa = PBXFileReference; ${what}; sourceTree = "<group>"; };\n`,
      /\/\* End PBXFileReference section/,
    );
  const pack = (file, name) => {
    const packed = `${file.replace('0000', '0001')} /* ${name} in Resources */`;
    insert(`\t\t${packed} = {isa = PBXBuildFile; fileRef = ${file} /* ${name} */; };\n`, /\/\* End PBXBuildFile section/);
    insert(`\t\t\t\t${packed},\n`, /\t+\w+ \/\* Assets\.xcassets in Resources \*\/,/);
    insert(`\t\t\t\t${file} /* ${name} */,\n`, /\t+\w+ \/\* Assets\.xcassets \*\/,/);
  };
  refer(manifest, 'PrivacyInfo.xcprivacy', 'lastKnownFileType = text.xml; path = PrivacyInfo.xcprivacy');
  pack(manifest, 'PrivacyInfo.xcprivacy');
  refer(chinese, 'zh-Hans', 'lastKnownFileType = text.plist.strings; name = "zh-Hans"; path = "zh-Hans.lproj/InfoPlist.strings"');
  insert(
    `\t\t${texts} /* InfoPlist.strings */ = {
			isa = PBXVariantGroup;
			children = (
				${chinese} /* zh-Hans */,
			);
			name = InfoPlist.strings;
			sourceTree = "<group>";
		};\n`,
    /\/\* End PBXVariantGroup section/,
  );
  pack(texts, 'InfoPlist.strings');
  insert('\t\t\t\t"zh-Hans",\n', /\t+Base,/);
}

/** What the push plugin needs of the app around it. */
function allowPush() {
  edit('ios/App/App.xcodeproj/project.pbxproj', ({ insert }) =>
    insert('\t\t\t\tCODE_SIGN_ENTITLEMENTS = App/App.entitlements;\n', /\t+CODE_SIGN_STYLE/g),
  );
  edit('ios/App/App/AppDelegate.swift', ({ insert }) => insert(delegateCalls, /}\s*$/));
}

const delegateCalls = `
    func application(_ application: UIApplication, didRegisterForRemoteNotificationsWithDeviceToken deviceToken: Data) {
        NotificationCenter.default.post(name: .capacitorDidRegisterForRemoteNotifications, object: deviceToken)
    }

    func application(_ application: UIApplication, didFailToRegisterForRemoteNotificationsWithError error: Error) {
        NotificationCenter.default.post(name: .capacitorDidFailToRegisterForRemoteNotifications, object: error)
    }

    func application(
        _ application: UIApplication,
        didReceiveRemoteNotification userInfo: [AnyHashable: Any],
        fetchCompletionHandler completionHandler: @escaping (UIBackgroundFetchResult) -> Void
    ) {
        NotificationCenter.default.post(name: Notification.Name(rawValue: "didReceiveRemoteNotification"), object: userInfo)
        completionHandler(.newData)
    }
`;
