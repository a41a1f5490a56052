import { expect, test } from 'vitest';
import { enterPhone } from './support/login.ts';
import { forgive, openDevice, shown } from './support/road.ts';
import { address, desk } from './support/site.ts';

const picture = {
  name: 'me.png',
  mimeType: 'image/png',
  buffer: Buffer.from(
    'iVBORw0KGgoAAAANSUhEUgAAAAoAAAAKCAYAAACNMs+9AAAAFUlEQVR42mNk+M9Qz0AEYBxVSF+FABJADveWkH6oAAAAAElFTkSuQmCC',
    'base64',
  ),
};

test('a new pupil logs in by SMS code, completes the profile, and plays a first game', async () => {
  const phone = '15600000007';
  const page = await openDevice();
  const screen = shown(page);
  const tap = (name: string | RegExp) => screen.getByRole('button', { name }).first().tap();
  const choose = async (row: string, text: string) => {
    await tap(row);
    await screen.getByText(text, { exact: true }).tap();
    await tap('确认');
    await screen.getByRole('button', { name: row }).getByText(text).waitFor();
  };

  await page.goto(`${address}/pages/login/login`);
  await enterPhone(page, phone);
  await tap('验证码登录');
  await screen.getByLabel('验证码').waitFor();
  await page.keyboard.type(await desk.read(`sms?phone=${phone}`));

  // The pupil closes the question about the profile, and is asked again before a function that needs it.
  await screen.getByText('请先完善个人信息').waitFor();
  await tap('关闭');
  const profile = screen.getByPlaceholder('请填写姓名');
  await page.goto(`${address}/pages/esports/integrala_game_exam_info?event_id=307`);
  await tap('比赛报名');
  await profile.waitFor();
  await page.goto(`${address}/pages/esports/integrala_game_level?event_id=305`);
  await tap(/晋级挑战赛/);
  await profile.waitFor();
  await page.goto(`${address}/pages/esports/integrala_school_game_list?typeValue=match_school`);
  await tap(/校园拼词挑战赛/);
  await screen.getByPlaceholder('请输入手机号').fill(phone);
  await tap('确定');
  await profile.waitFor();
  await page.goto(address);
  await tap(/^训练 *Zin竞技/);
  await tap('去完善');

  await tap('保存');
  await page.getByText('请填写姓名').last().waitFor();
  await profile.fill('小雨点');
  await choose('年级', '三年级');
  await choose('学校所在地', '朝阳区');
  await choose('就读学校', '向阳小学');

  await page.context().setOffline(true);
  await tap('保存');
  await page.getByText('服务异常，请稍后重试').waitFor();
  await page.context().setOffline(false);
  forgive(/ERR_INTERNET_DISCONNECTED/);

  // A new picture is saved at once, together with the whole profile.
  const album = page.waitForEvent('filechooser');
  await tap('点击上传头像');
  await (await album).setFiles(picture);
  await page.getByText('保存成功').waitFor();

  await tap('返回');
  await screen.getByText('Hello, 小雨点').waitFor();
  await tap('我的');
  const own = screen.getByRole('button', { name: /小雨点.*北京市.*向阳小学\/三年级/ });
  await own.locator('img[src*="/uploads/"]').waitFor();
  await tap('首页');
  await tap(/^训练 *Zin竞技/);
  await tap(/^拼词竞技/);
  await tap('训练模式');
  await tap('关闭'); // the rules
  await tap('创建训练');
  await screen.getByRole('button', { name: '小学中年级组', pressed: true }).waitFor();
  await tap('确认创建');
  await tap(/^确认$/);
  await tap('Start');
  await screen.getByText('答题选手').waitFor();

  const info = await page.evaluate(() => JSON.parse(localStorage['USER_INFO']!) as Record<string, unknown>);
  expect(info).toMatchObject({ username: '小雨点', grade: '3', school_name: '向阳小学', info_completed: 1 });
});
