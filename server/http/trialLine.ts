import type { WebSocket } from 'ws';

/** A page's socket connection to the server, for tests. */
export class TrialLine<Frame extends { content?: string }> {
  readonly frames: Frame[] = [];
  private read = 0;
  private wake = () => {};

  constructor(readonly socket: WebSocket) {
    this.onFrame((frame) => {
      this.frames.push(frame);
      this.wake();
    });
  }

  onFrame(ear: (frame: Frame) => void) {
    this.socket.on('message', (data) => ear(JSON.parse(String(data)) as Frame));
  }

  /** The next unread frame with this code. Frames before it are skipped. */
  async next(code: string): Promise<Frame> {
    for (;;) {
      while (this.read < this.frames.length) {
        const frame = this.frames[this.read++]!;
        if (frame.content?.includes(code)) return frame;
      }
      await new Promise<void>((resolve) => (this.wake = resolve));
    }
  }
}
