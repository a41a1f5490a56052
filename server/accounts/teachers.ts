import { refusedCode } from '../../contract/index.ts';
import type { SchoolClass } from '../../contract/records/account.ts';
import type { UserInfo } from '../../contract/records/user.ts';
import { ownChoice } from '../desk/choice.ts';
import { form } from '../desk/panel.ts';
import { Refusal, type Area } from '../http/handlers.ts';
import { pageOf } from '../http/query.ts';
import { fullNameOf } from '../places/schools.ts';
import { accountById, findAccount, keepAccount, pupils, registered } from './accounts.ts';

/** A teacher may see the pupils of the same school. Other users may see none. */
export const isPupilOf = (teacher: UserInfo, { tavr_teacher, school_id }: UserInfo) =>
  Boolean(teacher.tavr_teacher && teacher.school_id) && !tavr_teacher && school_id === teacher.school_id;

const grades = '一年级 二年级 三年级 四年级 五年级 六年级 七年级 八年级 九年级 高一 高二 高三'.split(' ');

/** Pupils without a class form a class with all others of their grade. */
const classOf = ({ grade, classes }: UserInfo): SchoolClass => ({
  id: `${grade}-${classes}`,
  name: grades[Number(grade) - 1]! + (classes && `${classes}班`),
  grade: Number(grade),
});

function pupilsOf(teacher: UserInfo) {
  if (!teacher.tavr_teacher) throw new Refusal('只有老师可以查看班级');
  return pupils()
    .map(({ info }) => info)
    .filter((info) => info.grade && isPupilOf(teacher, info));
}

/** The classes and pupils that teachers see. */
export const teacherArea: Area = {
  users: {
    getStudentGradeClassList(asked, { info }) {
      const classes = new Map(pupilsOf(info).map((pupil) => [classOf(pupil).id, classOf(pupil)]));
      const inOrder = [...classes.values()].toSorted((one, other) =>
        one.id.localeCompare(other.id, 'en', { numeric: true }),
      );
      return { list: pageOf(inOrder, asked) };
    },

    getStudentByGradeClass({ gradeId, ...asked }, { info }) {
      const own = pupilsOf(info).filter((pupil) => classOf(pupil).id === gradeId);
      return {
        list: pageOf(own, asked).map(({ user_name, username, phone }) => ({
          name: user_name || username,
          phone,
        })),
      };
    },

    getUserInfoByPhone({ phone }, { info }) {
      const pupil = findAccount(String(phone))?.info;
      if (!pupil || !isPupilOf(info, pupil))
        throw new Refusal('没有该手机号的学生账号，无法采集', refusedCode);
      const { id, user_name, avatar } = pupil;
      return { id, user_name, phone: pupil.phone, avatar };
    },
  },
};

function checkSchool({ phone, school_id }: UserInfo) {
  if (!fullNameOf(school_id))
    throw new Refusal(
      `${phone} 还没有在“个人资料”里选择学校 This user must choose a school in the profile first.`,
    );
}

/** The user whom this browser has looked up at the desk. */
const chosen = () => accountById(ownChoice().account ?? 0)?.info;

const teacherForm = (label: string, tavr_teacher: 0 | 1) =>
  form(
    label,
    { phone: { label: 'Phone number', value: () => chosen()?.phone ?? '', hidden: true } },
    ({ phone }) => {
      const account = registered(phone);
      if (tavr_teacher) checkSchool(account.info);
      account.info.tavr_teacher = tavr_teacher;
      keepAccount(account);
    },
    {
      isShown: () => chosen()?.tavr_teacher === 1 - tavr_teacher,
      note() {
        const { user_name, username, school_id } = chosen()!;
        return `${user_name || username}，${fullNameOf(school_id) ?? '没有学校 no school'}`;
      },
    },
  );

/**
 * Only the organiser can make a user a teacher, because teachers see the names and phone numbers of a whole
 * school.
 */
export const teacherForms = {
  look: form(
    '查找老师 Look up a teacher',
    { phone: { label: '老师的手机号 Phone number of the teacher' } },
    ({ phone }) => {
      const { info } = registered(phone);
      if (!info.tavr_teacher) checkSchool(info);
      ownChoice().account = info.id;
    },
  ),
  teach: teacherForm('设为老师 Make a teacher', 1),
  stop: teacherForm('取消老师身份 No longer a teacher', 0),
};
