/*
 * Lists, saves and deletes postal addresses in a separate map for each user. Every handler starts
 * from the map of the logged-in account, so an id from another user is not found there. One
 * request both creates and edits, and saving a default first clears the previous one, which keeps
 * at most one default per user.
 */
import { maxLength, nonEmpty, pipe, regex, trim } from 'valibot';
import type { AddressRecord } from '../../contract/records/account.ts';
import { numeric, read, text } from '../http/body.ts';
import { Refusal, type Area } from '../http/handlers.ts';
import { pageOf } from '../http/query.ts';
import { keptMaps, newId } from '../store/index.ts';

const addresses = keptMaps<number, AddressRecord>('addresses');

const place = pipe(text, maxLength(20));
/**
 * Either empty or exactly six digits.
 */
const code = pipe(text, regex(/^(\d{6})?$/));
const shape = {
  id: text,
  receiptName: pipe(text, trim(), nonEmpty(), maxLength(20)),
  receiptPhone: pipe(text, regex(/^1[3-9]\d{9}$/)),
  province: pipe(place, nonEmpty()),
  city: place,
  area: place,
  provinceCode: code,
  cityCode: code,
  areaCode: code,
  receiptAddress: pipe(text, trim(), nonEmpty(), maxLength(200)),
  isDefault: numeric,
};

const mostAddresses = 20;

/** The postal addresses of a user. */
export const addressArea: Area = {
  users: {
    getUserAddressList(asked, { info }) {
      // The default comes first, then higher ids, which are newer.
      const latestFirst = [...addresses(info.id).values()].toSorted(
        (one, other) => other.isDefault - one.isDefault || Number(other.id) - Number(one.id),
      );
      return pageOf(latestFirst, asked);
    },

    addUserAddress(sent, { info }) {
      // `id` and `isDefault` are kept out of `address`, so a repeat that differs only in these
      // still matches the stored record below.
      const { id: known, isDefault, ...address } = read(sent, shape);
      const own = addresses(info.id);
      if (known && !own.has(Number(known))) throw new Refusal('没有找到这个地址');
      // The same address again is probably a request whose response was lost.
      const again = [...own.values()].find((one) =>
        Object.entries(address).every(([member, value]) => one[member as keyof AddressRecord] === value),
      );
      // Edits and repeats add no record, so they pass even at the limit.
      if (!known && !again && own.size >= mostAddresses)
        throw new Refusal(`最多保存${mostAddresses}个地址，请先删除不用的地址`);
      if (isDefault)
        for (const [id, other] of own) if (other.isDefault) own.set(id, { ...other, isDefault: 0 });
      // An edit keeps its id, a repeat takes the id of its match, and only a new address draws a
      // fresh one.
      const id = Number(known || again?.id) || newId('addresses', 1);
      own.set(id, { ...address, id, isDefault: isDefault ? 1 : 0 });
      return null;
    },

    deleteUserAddress({ id }, { info }) {
      if (!addresses(info.id).delete(Number(id))) throw new Refusal('没有找到这个地址');
      return null;
    },
  },
};
