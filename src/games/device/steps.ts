import type { Component } from 'vue';
import IconHeadphone from '~icons/fluent-emoji-flat/headphone';
import IconKeyboard from '~icons/fluent-emoji-flat/keyboard';
import IconMicrophone from '~icons/fluent-emoji-flat/studio-microphone';

type Texts = [text: string, enText: string];

interface Check {
  title: Texts;
  picture?: Component;
  about: Texts;
}

const sound = { title: ['发音测试', 'Radio sound test'] as Texts, picture: IconHeadphone };
const microphone = { title: ['收音测试', 'Radio sound test'] as Texts, picture: IconMicrophone };
const keyboard = { title: ['输入测试', 'Keyboard test'] as Texts };

/** The steps of the device test, in order. */
export const checks = {
  start: {
    title: ['设备测试', 'Equipment test'],
    about: [
      '点击底部“开始”按钮\n进行设备测试',
      'Click the "Start" Button at the Bottom\nConduct Device Test',
    ],
  },
  sound: { ...sound, about: ['*点击耳机，测试设备音频*', 'Click Headphones to Test Device Audio'] },
  heard: { ...sound, about: ['*您的设备是否有声音*', 'Does your device have sound?'] },
  word: { ...sound, about: ['*您听到的单词是*', 'The word you heard is'] },
  microphone: {
    ...microphone,
    about: ['*点击麦克，测试麦克风授权*', 'Click Microphone to Test Microphone Authorization'],
  },
  allowed: { ...microphone, about: ['*麦克风已授权*', 'Microphone authorized'] },
  keyboard: {
    ...keyboard,
    picture: IconKeyboard,
    about: ['*设备上的键盘是否完整*', 'Is the keyboard on your device complete?'],
  },
  typing: { ...keyboard, about: ['*请输入上方测试单词*', 'Please enter the test word above'] },
} satisfies Record<string, Check>;
export type Step = keyof typeof checks;
