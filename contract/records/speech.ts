/** One short recording for the sentence recogniser; the names are those of the cloud service. */
export interface SentenceRecognitionPayload {
  /** The language: English, or Chinese mixed with English. */
  EngSerViceType: '16k_en' | '16k_zh-PY';
  /** 1: the sound travels in `Data`. */
  SourceType: 1;
  VoiceFormat: 'mp3';
  /** The recording as Base64 text, and its length in bytes. */
  Data: string;
  DataLen: number;
}

/** Without a `Result` the recording was not understood or not accepted. */
export interface SentenceRecognitionReply {
  Response: { RequestId: string; Result?: string; Error?: { Code: string; Message: string } };
}
