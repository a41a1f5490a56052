export interface ShareService {
  id: string;
  /** False when the service is known but its app is not on the device. */
  nativeClient: boolean;
  launchMiniProgram(program: { id: string; path: string; type: 0 }): Promise<void>;
}

/** The messenger that runs the organisers' mini-programs, as the system presents it. */
export interface WeChat {
  loginProviders(): Promise<string[]>;
  shareServices(): Promise<ShareService[]>;
}

/** A browser knows of no such app. */
export const weChat: WeChat = {
  loginProviders: async () => [],
  shareServices: async () => [],
};
