export interface ScanProfile {
  /** Somebody is logged in, or is asked to be before he scans. */
  forUsers: boolean;
  /** Texts without any of these belong to somebody else; all of ours without a list. */
  marks?: string[];
  foreign: string;
  incomplete: string;
}

/** Where the scanner stands: at the top of the home and search pages, or among the ways to log in. */
export const profiles = {
  home: { forUsers: true, foreign: '识别失败，请重试', incomplete: '识别失败，请重试' },
  login: {
    forUsers: false,
    marks: ['qrcode', 'inviteNo', 'registration?arg=code'],
    foreign: '此码无效',
    incomplete: '二维码格式不正确',
  },
} satisfies Record<string, ScanProfile>;
