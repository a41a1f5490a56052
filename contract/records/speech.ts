/** A short recording for the sentence recogniser. The field names are those of the cloud service. */
export interface SentenceRecognitionPayload {
  /** The language: English, or Chinese mixed with English. */
  EngSerViceType: '16k_en' | '16k_zh-PY';
  /** 1: `Data` contains the sound. */
  SourceType: 1;
  VoiceFormat: 'mp3';
  /** The recording as Base64 text, and its length in bytes. */
  Data: string;
  DataLen: number;
}

/** A message of the service while a user speaks. The first message has no result. */
export interface LiveFrame {
  /** 0: no error. */
  code: number;
  message?: string;
  /** Identifies the connection. */
  voice_id: string;
  result?: {
    /** 1: the sentence is not complete yet; 2: it is complete. */
    slice_type: 1 | 2;
    /** The recognised sentence up to now. */
    voice_text_str: string;
  };
}

/** Without `Result`, the recording was not understood or not accepted. */
export interface SentenceRecognitionReply {
  Response: { RequestId: string; Result?: string; Error?: { Code: string; Message: string } };
}
