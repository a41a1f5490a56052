/** The desk, the server's admin page, for a test that plays the organiser. */
export const deskOf = (address: string) => ({
  /** Reads a value of a panel, such as `sms?phone=13900000001`. */
  read: async (place: string) => (await fetch(`${address}/desk/${place}`)).text(),
  /** Presses a button or turns a switch, such as `accounts/end`. */
  async press(control: string, input: Record<string, string> = {}) {
    const reply = await fetch(`${address}/desk/${control}`, {
      method: 'POST',
      body: new URLSearchParams(input),
    });
    if (!reply.ok) throw new Error(`The desk refused ${control}: ${reply.status}`);
  },
});
