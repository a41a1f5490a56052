export interface ScanProfile {
  /** The scanner needs a logged-in user, and asks visitors to log in first. */
  forUsers: boolean;
  /** Only codes that contain one of these marks are accepted. Without a list, all codes of the app are. */
  marks?: string[];
  foreign: string;
  incomplete: string;
}

/** The scanner's settings by place: on the home and search pages, or on the login page. */
export const profiles = {
  home: { forUsers: true, foreign: '识别失败，请重试', incomplete: '识别失败，请重试' },
  login: {
    forUsers: false,
    marks: ['qrcode', 'inviteNo', 'registration?arg=code'],
    foreign: '此码无效',
    incomplete: '二维码格式不正确',
  },
} satisfies Record<string, ScanProfile>;
