import type { Component } from 'vue';
import EventCode from '../checkIn/EventCode.vue';
import PhoneCheckIn from '../checkIn/PhoneCheckIn.vue';
import PlayerCheck from '../checkIn/PlayerCheck.vue';
import LoadingPopup from '../loading/LoadingPopup.vue';
import BusyBox from '../popup/BusyBox.vue';
import ConfirmBox from '../popup/ConfirmBox.vue';
import CountdownNotice from '../popup/CountdownNotice.vue';
import DialogBox from '../popup/DialogBox.vue';
import DifficultyPicker from '../popup/DifficultyPicker.vue';
import KeyboardHelp from '../popup/KeyboardHelp.vue';
import LevelPicker from '../popup/LevelPicker.vue';
import ListeningWave from '../popup/ListeningWave.vue';
import NetworkBox from '../popup/NetworkBox.vue';
import NextPartNotice from '../popup/NextPartNotice.vue';
import PromptBox from '../popup/PromptBox.vue';
import SignInReward from '../popup/SignInReward.vue';
import WheelPicker from '../popup/WheelPicker.vue';

export interface Sample {
  name: string;
  view: Component;
  props: Record<string, unknown>;
  text?: string;
}

const player = { username: '林小雨', phone: '13900000001', sex: '女', grade: '3', parent_name: '林女士' };

/** All popups, each with typical props. */
export const popups: Sample[] = [
  { name: '提示', view: PromptBox, props: { msg: '请先完善个人信息', btnTxt: '去完善', showClose: true } },
  { name: '客服', view: PromptBox, props: { title: '客服通道', showKefu: true, showClose: true } },
  { name: '确认', view: ConfirmBox, props: { msg: '确定要踢人吗？', confirmTitle: '是', cancelTitle: '否' } },
  { name: '系统繁忙', view: BusyBox, props: { msg: '当前访问人数较多，请稍后重新尝试' } },
  { name: '网络', view: NetworkBox, props: { msg: '网络不稳定，请稍后重试' } },
  {
    name: '对话框',
    view: DialogBox,
    props: { title: '加入赛点', confirmTitle: '确认', cancelTitle: '返回', showClose: true },
    text: '成功加入该赛点，点击前往选择考点',
  },
  { name: '键盘说明', view: KeyboardHelp, props: { btnTxt: '知道了' } },
  { name: '倒计时', view: CountdownNotice, props: { msg: '3s 后进入下一轮' } },
  { name: '加载', view: LoadingPopup, props: { typeCode: 'loader5', msg: '出题中...', isShowClose: true } },
  { name: '签到手机', view: PhoneCheckIn, props: { eventId: 304, showClose: true } },
  {
    name: '选手信息',
    view: PlayerCheck,
    props: { session: { player, session_token: '' }, eventId: 304, typeValue: 'match_school' },
  },
  { name: '赛事码', view: EventCode, props: { title: '赛事解锁', showClose: true } },
  {
    name: '组别',
    view: LevelPicker,
    props: {
      current: 2,
      list: [
        { id: 1, title: '小学组', alias: 'Primary School Group', isExpired: 1 },
        { id: 2, title: '初中组', alias: 'Middle School Group', isExpired: 0 },
        { id: 3, title: '高中组', alias: 'High School Group', isExpired: 0 },
      ],
    },
  },
  {
    name: '签到奖励',
    view: SignInReward,
    props: {
      list: Array.from({ length: 7 }, (_, index) => ({
        day: index + 1,
        active: index === 1,
        dayScore: index + 1,
        weekScore: index === 6 ? 10 : 0,
        monthScore: index === 1 ? 5 : 0,
      })),
    },
  },
  {
    name: '难度',
    view: DifficultyPicker,
    props: {
      groups: [
        { name: '小学组', en_name: 'Primary School Group' },
        { name: '初中组', en_name: 'Middle School Group' },
        { name: '高中组', en_name: 'High School Group' },
      ],
    },
  },
  {
    name: '滚轮',
    view: WheelPicker,
    props: {
      question: {
        title: '年级',
        columns: ['三年级', '四年级', '五年级'].map((text) => ({ text, value: text })),
      },
    },
  },
  { name: '下一题', view: NextPartNotice, props: { show: true } },
  { name: '跟读', view: ListeningWave, props: { visible: true, audioLevel: 60 } },
];
