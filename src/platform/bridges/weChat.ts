export interface ShareService {
  id: string;
  /** False when the service is known but its app is not on the device. */
  nativeClient: boolean;
  launchMiniProgram(program: { id: string; path: string; type: 0 }): Promise<void>;
}

/** The messenger that runs the organisers' mini-programs, as the system presents it. */
export interface WeChat {
  /** False as long as the app has no way to open mini-programs, whether the messenger is there or not. */
  opensPrograms: boolean;
  loginProviders(): Promise<string[]>;
  shareServices(): Promise<ShareService[]>;
}

/** A browser knows of no such app. */
export const weChat: WeChat = {
  opensPrograms: false,
  loginProviders: async () => [],
  shareServices: async () => [],
};
