import { execSync } from 'node:child_process';
import { mkdirSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { dirname } from 'node:path';
import { loadEnv } from 'vite';
import { manifest } from './manifest.ts';
import { drawPictures } from './pictures.ts';

/**
 * Creates the Android and iOS projects around the built app. The projects are created again each time, so never edit
 * them by hand: all settings are in manifest.ts.
 */
const android = 'native/android/app/src/main';
const ios = 'native/ios/App';

/** Fails when a text to replace is missing, because a newer generator may write other files. */
function edit(path: string, changes: [found: string | RegExp, replacement: string][]) {
  let text = readFileSync(path, 'utf8');
  for (const [found, replacement] of changes) {
    const changed = text.replace(found, () => replacement);
    if (changed === text) throw new Error(`${path} has no ${found}`);
    text = changed;
  }
  writeFileSync(path, text);
}

function write(path: string, text: string) {
  mkdirSync(dirname(path), { recursive: true });
  writeFileSync(path, text);
}

const lines = <Item>(items: Item[], line: (item: Item) => string) => items.map(line).join('\n');

function generate() {
  rmSync('native', { recursive: true, force: true });
  for (const platform of ['android', 'ios']) {
    execSync(`npx cap add ${platform}`, { stdio: ['ignore', 'ignore', 'inherit'] });
  }
  // The compressed copies of the built app are only for servers. The packages are compressed anyway.
  for (const name of readdirSync('native', { recursive: true, encoding: 'utf8' })) {
    if (/public[\\/].*\.(br|gz)$/.test(name)) rmSync(`native/${name}`);
  }
}

function dressAndroid() {
  const { minSdkVersion, targetSdkVersion, processors, permissions, features } = manifest.android;
  edit('native/android/variables.gradle', [
    [/minSdkVersion = \d+/, `minSdkVersion = ${minSdkVersion}`],
    [/targetSdkVersion = \d+/, `targetSdkVersion = ${targetSdkVersion}`],
  ]);
  edit('native/android/app/build.gradle', [
    [/versionCode \d+/, `versionCode ${manifest.versionCode}`],
    [/versionName "[^"]+"/, `versionName "${manifest.versionName}"`],
    [
      'aaptOptions {',
      `ndk { abiFilters ${processors.map((name) => `'${name}'`).join(', ')} }\n        aaptOptions {`,
    ],
  ]);
  edit(`${android}/AndroidManifest.xml`, [
    // The sockets to the servers of rooms and matches are not encrypted.
    ['android:supportsRtl="true"', 'android:supportsRtl="true"\n        android:usesCleartextTraffic="true"'],
    // The screen stays in portrait mode. Landscape pages rotate themselves.
    [
      'android:launchMode="singleTask"',
      'android:launchMode="singleTask"\n            android:screenOrientation="portrait"',
    ],
    [
      '</intent-filter>',
      `</intent-filter>
            <intent-filter>
                <action android:name="android.intent.action.VIEW" />
                <category android:name="android.intent.category.DEFAULT" />
                <category android:name="android.intent.category.BROWSABLE" />
                <data android:scheme="${manifest.scheme}" />
            </intent-filter>
            <meta-data android:name="android.app.shortcuts" android:resource="@xml/shortcuts" />`,
    ],
    [
      '<uses-permission android:name="android.permission.INTERNET" />',
      `<uses-permission android:name="android.permission.INTERNET" />
${lines(permissions, (name) => `    <uses-permission android:name="android.permission.${name}" />`)}
${lines(features, (name) => `    <uses-feature android:name="android.hardware.${name}" android:required="false" />`)}`,
    ],
  ]);
  // Dark icons on the yellow status bar, and a black bar for the system's buttons.
  edit(`${android}/res/values/styles.xml`, [
    [
      '<item name="android:background">@null</item>',
      `<item name="android:background">@null</item>
        <item name="android:statusBarColor">#fdd52f</item>
        <item name="android:windowLightStatusBar">true</item>
        <item name="android:navigationBarColor">#000000</item>`,
    ],
  ]);
  write(
    `${android}/res/xml/shortcuts.xml`,
    `<shortcuts xmlns:android="http://schemas.android.com/apk/res/android">
    <shortcut android:shortcutId="home" android:icon="@mipmap/ic_launcher" android:shortcutShortLabel="@string/app_name">
        <intent android:action="android.intent.action.MAIN" android:targetPackage="${manifest.appId}" android:targetClass="${manifest.appId}.MainActivity" />
    </shortcut>
</shortcuts>
`,
  );
  // The launcher cuts the icon to its own shape, so the background has the app's colour.
  edit(`${android}/res/values/ic_launcher_background.xml`, [['#FFFFFF', manifest.colour]]);
  rmSync(`${android}/res/mipmap-mdpi`, { recursive: true });
  // A yellow splash screen with the icon in the middle. A single picture would be stretched.
  write(
    `${android}/res/drawable/splash.xml`,
    `<layer-list xmlns:android="http://schemas.android.com/apk/res/android">
    <item><color android:color="${manifest.colour}" /></item>
    <item><bitmap android:gravity="center" android:src="@drawable/splash_icon" /></item>
</layer-list>
`,
  );
  rmSync(`${android}/res/drawable/splash.png`);
  for (const side of ['port', 'land']) {
    for (const density of ['mdpi', 'hdpi', 'xhdpi', 'xxhdpi', 'xxxhdpi']) {
      rmSync(`${android}/res/drawable-${side}-${density}`, { recursive: true });
    }
  }
}

function dressIos() {
  const { deploymentTarget, usage, queriedSchemes, backgroundModes } = manifest.ios;
  const strings = (items: string[]) => lines(items, (item) => `\t\t<string>${item}</string>`);
  edit(`${ios}/App.xcodeproj/project.pbxproj`, [
    [/MARKETING_VERSION = [\d.]+;/g, `MARKETING_VERSION = ${manifest.versionName};`],
    [/CURRENT_PROJECT_VERSION = \d+;/g, `CURRENT_PROJECT_VERSION = ${manifest.versionCode};`],
    [/IPHONEOS_DEPLOYMENT_TARGET = [\d.]+;/g, `IPHONEOS_DEPLOYMENT_TARGET = ${deploymentTarget};`],
  ]);
  edit(`${ios}/Podfile`, [[/platform :ios, '[\d.]+'/, `platform :ios, '${deploymentTarget}'`]]);
  edit(`${ios}/App/Info.plist`, [
    ['<string>en</string>', '<string>zh-Hans</string>'],
    [/(<key>UISupportedInterfaceOrientations(~ipad)?<\/key>\s*<array>[^]*?<\/array>\s*)+/, ''],
    [
      '<key>LSRequiresIPhoneOS</key>',
      `${lines(Object.entries(usage), ([key, text]) => `\t<key>${key}</key>\n\t<string>${text}</string>`).trimStart()}
	<key>CFBundleURLTypes</key>
	<array>
		<dict>
			<key>CFBundleURLSchemes</key>
			<array><string>${manifest.scheme}</string></array>
		</dict>
	</array>
	<key>LSApplicationQueriesSchemes</key>
	<array>
${strings(queriedSchemes)}
	</array>
	<key>UIBackgroundModes</key>
	<array>
${strings(backgroundModes)}
	</array>
	<key>UISupportedInterfaceOrientations</key>
	<array>
		<string>UIInterfaceOrientationPortrait</string>
	</array>
	<key>UIRequiresFullScreen</key>
	<true/>
	<key>UIStatusBarStyle</key>
	<string>UIStatusBarStyleDarkContent</string>
	<key>UIApplicationShortcutItems</key>
	<array>
		<dict>
			<key>UIApplicationShortcutItemType</key>
			<string>home</string>
			<key>UIApplicationShortcutItemTitle</key>
			<string>${manifest.name}</string>
		</dict>
	</array>
	<key>NSAppTransportSecurity</key>
	<dict>
		<key>NSAllowsArbitraryLoadsInWebContent</key>
		<true/>
		<key>NSAllowsLocalNetworking</key>
		<true/>
	</dict>
	<key>LSRequiresIPhoneOS</key>`,
    ],
  ]);
  edit(`${ios}/App/AppDelegate.swift`, [
    // Keeps the screen on. Before iOS 18.4, web views cannot do this themselves.
    [
      '        // Override point for customization after application launch.',
      '        application.isIdleTimerDisabled = true',
    ],
    // The shortcut loads the app again, which then shows the home tab.
    [
      '    func application(_ app: UIApplication, open url: URL',
      `    func application(_ application: UIApplication, performActionFor shortcutItem: UIApplicationShortcutItem, completionHandler: @escaping (Bool) -> Void) {
        window?.rootViewController = UIStoryboard(name: "Main", bundle: nil).instantiateInitialViewController()
        completionHandler(true)
    }

    func application(_ app: UIApplication, open url: URL`,
    ],
  ]);
  if (manifest.linkHosts.length > 0) openLinks();
}

/** Makes links to the app's own hosts open the app. */
function openLinks() {
  write(
    `${ios}/App/App.entitlements`,
    `<?xml version="1.0" encoding="UTF-8"?>
<plist version="1.0">
<dict>
	<key>com.apple.developer.associated-domains</key>
	<array>
${lines(manifest.linkHosts, (host) => `\t\t<string>applinks:${host}</string>`)}
	</array>
</dict>
</plist>
`,
  );
  edit(`${ios}/App.xcodeproj/project.pbxproj`, [
    [
      /CODE_SIGN_STYLE = Automatic;/g,
      'CODE_SIGN_ENTITLEMENTS = App/App.entitlements; CODE_SIGN_STYLE = Automatic;',
    ],
  ]);
}

function pictures() {
  const icon = (path: string, size: number) => ({ path, size, share: 1 });
  const splash = (path: string) => ({ path, size: 2732, share: 0.2 });
  const densities = { hdpi: 72, xhdpi: 96, xxhdpi: 144, xxxhdpi: 192 };
  const assets = `${ios}/App/Assets.xcassets`;
  return [
    ...Object.entries(densities).flatMap(([density, size]) =>
      ['', '_round'].map((shape) => icon(`${android}/res/mipmap-${density}/ic_launcher${shape}.png`, size)),
    ),
    ...Object.entries(densities).flatMap(([density, size]) => [
      // Launchers show at most the middle two thirds of this picture.
      { path: `${android}/res/mipmap-${density}/ic_launcher_foreground.png`, size: size * 2.25, share: 0.62 },
      icon(`${android}/res/drawable-${density}/splash_icon.png`, size * 3),
    ]),
    icon(`${assets}/AppIcon.appiconset/AppIcon-512@2x.png`, 1024),
    ...['', '-1', '-2'].map((copy) => splash(`${assets}/Splash.imageset/splash-2732x2732${copy}.png`)),
  ];
}

const given = loadEnv('production', '.', 'VITE_');
const missing = manifest.buildSettings.filter((name) => !given[name]);
if (missing.length > 0)
  console.warn(`Pages of this package will fail: the app was built without ${missing.join(', ')}.`);

generate();
dressAndroid();
dressIos();
await drawPictures(pictures());
console.log('The phone projects are in native/android and native/ios.');
