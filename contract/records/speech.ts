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

/** What the service says while somebody speaks. The first message has no result. */
export interface LiveFrame {
  /** 0: all is well. */
  code: number;
  message?: string;
  /** Tells one connection from another. */
  voice_id: string;
  result?: {
    /** 1: the sentence goes on; 2: it has ended. */
    slice_type: 1 | 2;
    /** The whole sentence, as far as it has been said. */
    voice_text_str: string;
  };
}

/** Without a `Result` the recording was not understood or not accepted. */
export interface SentenceRecognitionReply {
  Response: { RequestId: string; Result?: string; Error?: { Code: string; Message: string } };
}
