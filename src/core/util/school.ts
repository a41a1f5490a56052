const grades = [
  '一年级',
  '二年级',
  '三年级',
  '四年级',
  '五年级',
  '六年级',
  '七年级',
  '八年级',
  '九年级',
  '高一',
  '高二',
  '高三',
];

/** The twelve school years, as the servers' dictionary lists name them. */
export const gradeData = () =>
  grades.map((dictLabel, index) => {
    const dictValue = String(index + 1);
    return { dictCode: dictValue, dictLabel, dictValue };
  });

export const gradeLabel = (grade: number | string) => grades[Number(grade) - 1] ?? '';

export const cardType = () => [
  { id: '0', name: '身份证' },
  { id: '1', name: '护照' },
];

export const genders = () => [
  { id: '0', name: '女' },
  { id: '1', name: '男' },
];

/**
 * The ways to make a room's word list. `key` is the `test_attribute`, and `value` is shown before the label.
 */
export const typeList = () => [
  { key: 'categorize', value: '分类' },
  { key: 'contain', value: '包含' },
  { key: 'suffixes', value: '后缀' },
  { key: 'prefixes', value: '前缀' },
];
