/**
 * The parts of the games that other features may use. Timed competitions, drills and lessons are built from them. Each
 * file explains how its part is used.
 */

// Typing: place the keyboard, add each key to the answer with `typeKey`, and open and close the keyboard.
export { default as LetterKeyboard } from './keys/LetterKeyboard.vue';
export { typeKey } from './keys/answer.ts';
export { useKeyboardState } from './keys/useKeyboardState.ts';
export { default as SubmitButton } from './keys/SubmitButton.vue';
export { default as PassButton } from './keys/PassButton.vue';

// Sounds: words, hints, and the sounds for right and wrong, with the mascot's mood.
export { usePageVoice, type ClipKind, type PageVoice } from './voice/usePageVoice.ts';
export { clipOf } from './voice/clips.ts';
export { default as HintButton } from './voice/HintButton.vue';
export { default as HintCorners } from './voice/HintCorners.vue';
export { default as SpeakingNote } from './room/SpeakingNote.vue';

// Display: the clock of a game, the answer so far, and the box at the end.
export { default as GameHeader } from './header/GameHeader.vue';
export { default as TopBar } from './header/TopBar.vue';
export { default as AnswerBox } from './boards/AnswerBox.vue';
export { default as ClueCells } from './boards/ClueCells.vue';
export { default as LetterGrid } from './boards/LetterGrid.vue';
export { default as WordChoices } from './boards/WordChoices.vue';
export { default as FinishBox } from './room/FinishBox.vue';
export { default as meadowScene } from './room/art/lobby.svg';
export { default as stageScene } from './room/art/stage.svg';
export { emblem, gamePicture } from './art/index.ts';

// Creation pages: their frame, and the choice among groups and libraries.
export { default as CreatorFrame } from './create/CreatorFrame.vue';
export { default as LibraryStrip } from './create/LibraryStrip.vue';
export type { WordSource } from './create/roomForm.ts';

// The addresses of the room games, and the choice among them.
export { default as ModeChoice } from './hub/ModeChoice.vue';
export { useGameList } from './hub/useGameList.ts';
export { gameAddress, gameByAlias } from './catalog.ts';
