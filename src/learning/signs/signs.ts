import type { Component } from 'vue';
import Baby from '~icons/fluent-emoji-flat/baby';
import Bell from '~icons/fluent-emoji-flat/bell';
import BlueBook from '~icons/fluent-emoji-flat/blue-book';
import Books from '~icons/fluent-emoji-flat/books';
import BustsInSilhouette from '~icons/fluent-emoji-flat/busts-in-silhouette';
import CheckMarkButton from '~icons/fluent-emoji-flat/check-mark-button';
import Clipboard from '~icons/fluent-emoji-flat/clipboard';
import CrossMark from '~icons/fluent-emoji-flat/cross-mark';
import EarOfCorn from '~icons/fluent-emoji-flat/ear-of-corn';
import Fire from '~icons/fluent-emoji-flat/fire';
import Gear from '~icons/fluent-emoji-flat/gear';
import GlobeShowingEuropeAfrica from '~icons/fluent-emoji-flat/globe-showing-europe-africa';
import GlowingStar from '~icons/fluent-emoji-flat/glowing-star';
import GreenCircle from '~icons/fluent-emoji-flat/green-circle';
import HighVoltage from '~icons/fluent-emoji-flat/high-voltage';
import HotBeverage from '~icons/fluent-emoji-flat/hot-beverage';
import House from '~icons/fluent-emoji-flat/house';
import Locked from '~icons/fluent-emoji-flat/locked';
import Loudspeaker from '~icons/fluent-emoji-flat/loudspeaker';
import MagnifyingGlassTiltedLeft from '~icons/fluent-emoji-flat/magnifying-glass-tilted-left';
import Memo from '~icons/fluent-emoji-flat/memo';
import Microphone from '~icons/fluent-emoji-flat/microphone';
import OpenBook from '~icons/fluent-emoji-flat/open-book';
import Package from '~icons/fluent-emoji-flat/package';
import PartyPopper from '~icons/fluent-emoji-flat/party-popper';
import Pencil from '~icons/fluent-emoji-flat/pencil';
import Popcorn from '~icons/fluent-emoji-flat/popcorn';
import RedCircle from '~icons/fluent-emoji-flat/red-circle';
import RedHeart from '~icons/fluent-emoji-flat/red-heart';
import ShoppingCart from '~icons/fluent-emoji-flat/shopping-cart';
import SpeakerHighVolume from '~icons/fluent-emoji-flat/speaker-high-volume';
import Star from '~icons/fluent-emoji-flat/star';
import Trophy from '~icons/fluent-emoji-flat/trophy';
import WrappedGift from '~icons/fluent-emoji-flat/wrapped-gift';
import YellowCircle from '~icons/fluent-emoji-flat/yellow-circle';

/** The emoji in texts of the word roots and of the game corner. */
const signs: Record<string, Component> = {
  '⚙': Gear,
  '📢': Loudspeaker,
  '🔔': Bell,
  '🎁': WrappedGift,
  '☕': HotBeverage,
  '📚': Books,
  '⚡': HighVoltage,
  '📖': OpenBook,
  '📋': Clipboard,
  '📝': Memo,
  '🏆': Trophy,
  '🍿': Popcorn,
  '🔍': MagnifyingGlassTiltedLeft,
  '👶': Baby,
  '🌍': GlobeShowingEuropeAfrica,
  '👥': BustsInSilhouette,
  '🔥': Fire,
  '🌟': GlowingStar,
  '🌽': EarOfCorn,
  '🏠': House,
  '🛒': ShoppingCart,
  '❤': RedHeart,
  '⭐': Star,
  '🎉': PartyPopper,
  '🔊': SpeakerHighVolume,
  '🎤': Microphone,
  '✏': Pencil,
  '🔴': RedCircle,
  '🟡': YellowCircle,
  '🟢': GreenCircle,
  '🔒': Locked,
  '✅': CheckMarkButton,
  '❌': CrossMark,
  '📘': BlueBook,
  '📦': Package,
};

/** Splits a text at its emoji. Some are followed by a variation selector that asks for the coloured form. */
export const partsOf = (text: string) =>
  text
    .split(/(\p{Extended_Pictographic}\uFE0F?)/u)
    .filter(Boolean)
    .map((part) => ({ part, sign: signs[part.replace('\uFE0F', '')] }));
