/*
 * Describes the rooms for the operator's panel: a line of text for each unfinished room that has
 * players, and controls for the server, the developer notices and the speed of games. Values are
 * read through functions, so the panel gets the state of the moment.
 */
import { form, type Panel } from '../desk/panel.ts';
import { Refusal } from '../http/handlers.ts';
import { settings } from '../settings.ts';
import { allRooms } from './rooms.ts';
import { isAway, isRobot } from './seat.ts';
import { roomServer } from './server.ts';

export const roomPanel: Panel = {
  name: 'rooms',
  title: 'Rooms',
  lines: () =>
    allRooms()
      .filter(({ phase, players }) => phase !== 'finished' && players.length > 0)
      .map(({ id, options, phase, players }) => {
        const names = players.map((seat) => {
          const mark = isRobot(seat) ? ' (robot)' : isAway(seat) ? ' (away)' : '';
          return seat.username + mark;
        });
        return `${id}   ${options.mode}   ${phase}   ${names.join(', ')}`;
      }),
  controls: {
    server: {
      label: 'The room server is on',
      isOn: roomServer.isOpen,
      turn: async (on) => {
        // Does nothing when the server is already in the wanted state, so a repeated request
        // neither opens nor closes it twice.
        if (on !== roomServer.isOpen()) await (on ? roomServer.open() : roomServer.close());
      },
    },
    notices: {
      label: 'Game pages show notices for developers',
      isOn: () => settings.developerNotices,
      turn: (on) => (settings.developerNotices = on),
    },
    speed: form(
      'Set the speed of games',
      { speed: { label: 'How many times faster than real time', value: () => String(settings.gameSpeed) } },
      ({ speed }) => {
        // Text that is no number becomes NaN, and NaN > 0 is false, so the negated test refuses it
        // along with zero and negative numbers. A test for <= 0 would let it pass.
        if (!(Number(speed) > 0)) throw new Refusal('Enter a number above 0.');
        settings.gameSpeed = Number(speed);
      },
    ),
  },
};
