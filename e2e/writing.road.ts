import { expect, test } from 'vitest';
import { speaker } from './support/speaker.ts';

test('a composition is dictated, corrected by hand and marked', { timeout: 120_000 }, async () => {
  const { page, screen, tap, speak, open } = await speaker('13900000001');
  const dictate = (text: string) =>
    Promise.all([
      page.waitForResponse('**/servers/speech/', { timeout: 0 }), // recognising takes long on a busy machine
      speak(text),
    ]);
  const write = async (correct: (text: string) => string) => {
    await open('/pages/zinmaster/oralAssessment_writing?grade_id=8003&type_id=6');
    await dictate('I have a small room. There is a bed and a desk in my room.');
    const text = screen.getByRole('textbox', { name: 'Composition' });
    await expect.poll(() => text.inputValue()).toContain('room');
    await text.fill(correct(await text.inputValue()));
    await dictate('My books are on the desk. I like my room very much.');
    await expect.poll(() => text.inputValue()).toContain('books');
    const written = await text.inputValue();
    await tap('Submit');
    await screen.getByText('新记录').waitFor();
    expect(await screen.locator('.own').innerText()).toBe(written);
    return { written, total: parseInt(await screen.locator('.total strong').innerText()) };
  };

  const good = await write((text) => `${text} The window is big and I can see a green tree.`);
  expect(good.written).toMatch(/small room.* green tree\. My books/);
  await screen.getByText('Pronunciation Dimension').first().waitFor();
  await page.reload();
  await screen.getByText(`${good.total}分`).waitFor();

  const bad = await write(() => 'he like dog he very like eat bone');
  expect(bad.total).toBeLessThan(good.total - 15);
});
