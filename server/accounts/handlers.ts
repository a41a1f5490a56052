import type { Area } from '../http/handlers.ts';

export const accountArea: Area = {
  users: {
    getUserInfo: (_, user) => user.info,
  },
};
