import { appVersion, appVersionCode } from '../contract/version.ts';

/** The settings of the Android and iOS projects. Values that depend on an account come from environment variables. */
const env = process.env;

export const manifest = {
  name: 'Tavrin',
  versionName: appVersion,
  versionCode: appVersionCode,
  appId: env.APP_ID ?? 'app.tavrin',
  /** The colour behind the icon and on the splash screen. */
  colour: '#fdd52f',
  /** The URL scheme with which other apps open this one. */
  scheme: 'tavr',
  /** Hosts whose links open the app on iOS, separated by spaces. */
  linkHosts: (env.LINK_HOSTS ?? '').split(' ').filter(Boolean),

  /** Settings that the app must be built with. A packaged app comes from no server, so it needs these addresses. */
  buildSettings: [
    'VITE_APP_API',
    'VITE_APPLETS_API',
    'VITE_ESPORTS_API',
    'VITE_ROOM_SERVER',
    'VITE_MATCH_SERVER',
    'VITE_H5_LINK',
    'VITE_CDN',
    'VITE_SPEECH_ENDPOINT',
    'VITE_AIEVAL_SOCKET',
    'VITE_APP_STORE',
  ],

  android: {
    minSdkVersion: 26,
    targetSdkVersion: 30,
    processors: ['armeabi-v7a', 'arm64-v8a'],
    /** Only permissions that a page needs, because users see this list when they install the app. */
    permissions: [
      'CHANGE_NETWORK_STATE',
      'VIBRATE',
      'ACCESS_WIFI_STATE',
      'ACCESS_NETWORK_STATE',
      'CAMERA',
      'READ_EXTERNAL_STORAGE',
      'WAKE_LOCK',
      'RECORD_AUDIO',
      'MODIFY_AUDIO_SETTINGS',
    ],
    features: ['camera', 'camera.autofocus'],
  },

  ios: {
    /** The oldest iOS version whose web view can run the app. */
    deploymentTarget: '15.4',
    backgroundModes: ['fetch'],
    /** The schemes of other apps that this app may look for and open. */
    queriedSchemes: ['weixin', 'wechat', 'weixinULAPI', 'baidumap', 'iosamap'],
    usage: {
      NSLocalNetworkUsageDescription: 'APP需要您的同意，才能连接学校网络中的服务器',
      NSCameraUsageDescription:
        'APP需要您的同意，才能访问相机进行拍摄或扫描信息，如禁止将无法拍照拍摄或扫描图片获取信息',
      NSPhotoLibraryUsageDescription:
        'APP需要您的同意，才能访问相册进行选择照片上传/发布/保存信息，如禁止将无法上传选择照片上传/发布/保存信息',
      NSPhotoLibraryAddUsageDescription:
        'APP需要您的同意，才能访问相册进行选择照片上传/发布/保存信息，如禁止将无法上传选择照片上传/发布/保存信息',
      NSMicrophoneUsageDescription:
        'App需要您的同意,才能访问麦克风进行语音识别转换/录制音频，如禁止将无法识别语音转换/录制音频发送',
    },
  },
};
