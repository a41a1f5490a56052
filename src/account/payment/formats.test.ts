import { expect, test } from 'vitest';
import type { ExamInfo } from '@contract/records/order.ts';
import { formatAddress, formatPrice, formatTimeRange } from './formats.ts';

const exam = (more: Partial<ExamInfo>) =>
  ({
    start_time: '',
    end_time: '',
    province: '',
    city: '',
    area: '',
    address_detail: '',
    ...more,
  }) as ExamInfo;

test('prices, days and addresses are readable, also with missing values', () => {
  expect([12.5, '98', 0, '', undefined].map(formatPrice)).toEqual(['12.50', '98.00', '0.00', '0.00', '0.00']);
  expect(formatTimeRange(exam({ start_time: '2024-05-01' }))).toBe('2024-05-01 - 待确认');
  expect(formatTimeRange(exam({ start_time: '2024-05-01 09:00', end_time: '2024-05-02' }))).toBe(
    '待确认 - 2024-05-02',
  );
  expect(formatAddress(exam({}))).toBe('待更新');
  expect(
    formatAddress(exam({ province: '北京市', city: '北京市', area: '海淀区', address_detail: '市场路1号' })),
  ).toBe('北京北京海淀区市场路1号');
});
