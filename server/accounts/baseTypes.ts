/*
 * Builds the option lists of a questionnaire from plain titles.
 */
import type { BaseTypes } from '../../contract/records/account.ts';

/**
 * Ids follow the position from 1, so 小学 gets 2. Inserting a title changes the ids of those after
 * it.
 */
const numbered = (...titles: string[]) => titles.map((title, index) => ({ id: index + 1, title }));

/** The options of the questionnaire for new users. */
export const baseTypes: BaseTypes = {
  education_list: numbered('学前', '小学', '初中', '高中', '中专或职高', '大学'),
  school_type_list: numbered('公办学校', '民办学校', '国际学校', '其他'),
  certificate_list: numbered('暂无证书', '英语等级考试证书', '英语口语证书', '英语竞赛获奖证书', '其他'),
};
