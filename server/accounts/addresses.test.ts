/*
 * Sends requests to the address handlers as two users and checks replies and lists. The stored
 * addresses carry over from test to test: the first leaves two for `own`, the second fills the
 * list up to twenty, and the third compares the list before and after a refused request. Counts
 * are therefore taken from the current list where they matter.
 */
import { expect, test } from 'vitest';
import type { AddressRecord } from '../../contract/records/account.ts';
import { tryAreas } from '../http/testing.ts';
import { createAccount, openSession } from './accounts.ts';
import { addressArea } from './addresses.ts';

const { call } = tryAreas(addressArea);
const [own, other] = ['15600000011', '15600000012'].map((phone) => openSession(createAccount(phone)).token);

/**
 * The empty `id` makes a save create a new address, unless an equal one exists.
 */
const address: AddressRecord = {
  id: '',
  receiptName: '林妈妈',
  receiptPhone: '13900000001',
  province: '北京市',
  city: '北京市',
  area: '朝阳区',
  provinceCode: '110000',
  cityCode: '110100',
  areaCode: '110105',
  receiptAddress: '向阳路1号',
  isDefault: 0,
};
const save = (change: Partial<AddressRecord>, token = own) =>
  call('addUserAddress', { ...address, ...change }, token);
const list = async (token = own) => (await call('getUserAddressList', { page: 1, limit: 10 }, token)).data;

test("one address is the default and comes first, and no user can change another user's addresses", async () => {
  for (const receiptName of ['爸爸', '妈妈', '奶奶'])
    expect((await save({ receiptName, isDefault: receiptName === '奶奶' ? 0 : 1 })).code).toBe(200);
  // The second save took the default from the first. The default leads, and the others follow from
  // newest to oldest, so 奶奶 comes before 爸爸.
  const [mother, grandmother, father] = await list();
  expect([mother, grandmother, father]).toMatchObject([
    { receiptName: '妈妈', isDefault: 1 },
    { receiptName: '奶奶', isDefault: 0 },
    { receiptName: '爸爸', isDefault: 0 },
  ]);

  // `father` carries its stored id, so this edits the record and moves the default away from 妈妈,
  // now in third place.
  await save({ ...father, area: '海淀区', isDefault: 1 });
  expect(await list()).toMatchObject([
    { id: father!.id, area: '海淀区', isDefault: 1 },
    {},
    { isDefault: 0 },
  ]);

  // Another user's id is looked up in the sender's own addresses, so both requests fail as not
  // found.
  const id = mother!.id as number;
  expect((await save({ id }, other)).code).toBe(400);
  expect((await call('deleteUserAddress', { id }, other)).code).toBe(400);
  expect(await list(other)).toEqual([]);
  expect((await call('deleteUserAddress', { id }, own)).code).toBe(200);
  expect((await list()).map(({ receiptName }) => receiptName)).toEqual(['爸爸', '奶奶']);
});

test('a repeated request saves no second address, and a user can have twenty at most', async () => {
  const before = (await list()).length;
  // With two addresses already there, numbers 1 to 18 are saved and 19 and 20 are refused.
  for (let number = 1; number <= 20; number++) await save({ receiptAddress: `向阳路${number}号` });
  const all = async () => (await call('getUserAddressList', { page: 1, limit: 50 }, own)).data;
  expect(await all()).toHaveLength(20);
  // Number 18 is the last one saved, so this repeat succeeds although the list is full. It reuses
  // the record and makes it the default, which puts it first.
  expect((await save({ receiptAddress: `向阳路${20 - before}号`, isDefault: 1 })).code).toBe(200);
  expect((await all())[0]).toMatchObject({ receiptAddress: `向阳路${20 - before}号` });
  expect(await all()).toHaveLength(20);
});

// Each row breaks one rule: a second digit below 3, an empty name, an empty province, and a code
// that is not six digits.
test.each([{ receiptPhone: '12900000001' }, { receiptName: '' }, { province: '' }, { areaCode: '朝阳' }])(
  'an address with %o is refused',
  async (change) => {
    const before = await list();
    expect((await save(change)).code).toBe(400);
    expect(await list()).toEqual(before);
  },
);
