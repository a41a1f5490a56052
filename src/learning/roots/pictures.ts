import type { Component } from 'vue';
import AutoRickshaw from '~icons/fluent-emoji-flat/auto-rickshaw';
import Automobile from '~icons/fluent-emoji-flat/automobile';
import Baby from '~icons/fluent-emoji-flat/baby';
import Bicycle from '~icons/fluent-emoji-flat/bicycle';
import BlueBook from '~icons/fluent-emoji-flat/blue-book';
import BlueCircle from '~icons/fluent-emoji-flat/blue-circle';
import ConstructionWorker from '~icons/fluent-emoji-flat/construction-worker';
import Cook from '~icons/fluent-emoji-flat/cook';
import Crown from '~icons/fluent-emoji-flat/crown';
import DeciduousTree from '~icons/fluent-emoji-flat/deciduous-tree';
import Factory from '~icons/fluent-emoji-flat/factory';
import FramedPicture from '~icons/fluent-emoji-flat/framed-picture';
import GlobeShowingAsiaAustralia from '~icons/fluent-emoji-flat/globe-showing-asia-australia';
import GraduationCap from '~icons/fluent-emoji-flat/graduation-cap';
import GreenBook from '~icons/fluent-emoji-flat/green-book';
import Handshake from '~icons/fluent-emoji-flat/handshake';
import HealthWorker from '~icons/fluent-emoji-flat/health-worker';
import House from '~icons/fluent-emoji-flat/house';
import IceCream from '~icons/fluent-emoji-flat/ice-cream';
import LeftRightArrow from '~icons/fluent-emoji-flat/left-right-arrow';
import Leg from '~icons/fluent-emoji-flat/leg';
import LongDrum from '~icons/fluent-emoji-flat/long-drum';
import Microbe from '~icons/fluent-emoji-flat/microbe';
import MilkyWay from '~icons/fluent-emoji-flat/milky-way';
import MoneyBag from '~icons/fluent-emoji-flat/money-bag';
import Mouth from '~icons/fluent-emoji-flat/mouth';
import OrangeBook from '~icons/fluent-emoji-flat/orange-book';
import PeopleHugging from '~icons/fluent-emoji-flat/people-hugging';
import PersonBiking from '~icons/fluent-emoji-flat/person-biking';
import PersonJuggling from '~icons/fluent-emoji-flat/person-juggling';
import PersonRunning from '~icons/fluent-emoji-flat/person-running';
import PersonSwimming from '~icons/fluent-emoji-flat/person-swimming';
import PinchingHand from '~icons/fluent-emoji-flat/pinching-hand';
import PuzzlePiece from '~icons/fluent-emoji-flat/puzzle-piece';
import RedTriangle from '~icons/fluent-emoji-flat/red-triangle';
import RightArrow from '~icons/fluent-emoji-flat/right-arrow';
import Scissors from '~icons/fluent-emoji-flat/scissors';
import Scroll from '~icons/fluent-emoji-flat/scroll';
import Singer from '~icons/fluent-emoji-flat/singer';
import SmallAirplane from '~icons/fluent-emoji-flat/small-airplane';
import SpeakingHead from '~icons/fluent-emoji-flat/speaking-head';
import Star from '~icons/fluent-emoji-flat/star';
import Telescope from '~icons/fluent-emoji-flat/telescope';
import ThinkingFace from '~icons/fluent-emoji-flat/thinking-face';
import TriangularRuler from '~icons/fluent-emoji-flat/triangular-ruler';
import TridentEmblem from '~icons/fluent-emoji-flat/trident-emblem';
import Trumpet from '~icons/fluent-emoji-flat/trumpet';
import Unicorn from '~icons/fluent-emoji-flat/unicorn';
import Violin from '~icons/fluent-emoji-flat/violin';
import Wheel from '~icons/fluent-emoji-flat/wheel';
import YawningFace from '~icons/fluent-emoji-flat/yawning-face';
import PupilInUniform from './PupilInUniform.vue';

/** The pictures of each word: one to four drawings or short texts, side by side. */
export const pictures: Record<string, (Component | string)[]> = {
  uniform: [PupilInUniform, PupilInUniform, PupilInUniform],
  unit: [BlueBook],
  unite: [Handshake],
  unique: [BlueCircle, BlueCircle, Star, BlueCircle],
  unity: [PeopleHugging],
  union: [ConstructionWorker, HealthWorker, Cook],
  unilateral: [RightArrow],
  unify: [PuzzlePiece],
  universe: [MilkyWay],
  universal: [GlobeShowingAsiaAustralia],
  unison: [Singer, Singer, Singer, Singer],
  unicycle: [PersonJuggling, Wheel],
  unicorn: [Unicorn],
  unicellular: [Microbe],
  monologue: [SpeakingHead],
  monopoly: [MoneyBag, Crown],
  monotonous: [YawningFace],
  monocycle: [Wheel],
  bicycle: [Bicycle],
  billion: ['1,000,000,000'],
  bilingual: ['Hello', '你好'],
  bilateral: [LeftRightArrow],
  biennial: ['2026', '2028'],
  biplane: [SmallAirplane],
  biped: [Leg, Leg],
  bisect: [Scissors],
  dilemma: [ThinkingFace],
  diploma: [Scroll, GraduationCap],
  dioxide: [Factory, 'CO₂'],
  digraph: ['sh'],
  diphthong: [Mouth, 'ɔɪ'],
  diptych: [FramedPicture, FramedPicture],
  triangle: [RedTriangle],
  triple: [IceCream, IceCream, IceCream],
  trio: [Violin, Trumpet, LongDrum],
  trivial: [PinchingHand],
  trident: [TridentEmblem],
  triplet: [Baby, Baby, Baby],
  tricycle: [AutoRickshaw],
  tripod: [Telescope],
  trilogy: [BlueBook, GreenBook, OrangeBook],
  triathlon: [PersonSwimming, PersonBiking, PersonRunning],
  trigonometry: [TriangularRuler],
  triptych: [FramedPicture, FramedPicture, FramedPicture],

  // Used only in wrong answers.
  tree: [DeciduousTree],
  house: [House],
  car: [Automobile],
};
