export interface ShareService {
  id: string;
  /** False if the service is known but its app is not installed. */
  nativeClient: boolean;
  launchMiniProgram(program: { id: string; path: string; type: 0 }): Promise<void>;
}

/** The messenger that runs the organisers' mini-programs. */
export interface WeChat {
  /** False while the app cannot open mini-programs, even if the messenger is installed. */
  opensPrograms: boolean;
  loginProviders(): Promise<string[]>;
  shareServices(): Promise<ShareService[]>;
}

/** A browser has no access to the messenger. */
export const weChat: WeChat = {
  opensPrograms: false,
  loginProviders: async () => [],
  shareServices: async () => [],
};
