/** The fields that tell one state of a record from the next. Replies carry any of them, or none. */
export interface VersionedRecord {
  updated_date?: unknown;
  content_version?: unknown;
  content_updated_at?: unknown;
  updated_at?: unknown;
  modified_date?: unknown;
}

/** What the word audio reads of a word: full records, queue cards and search rows all fit. */
export interface PlayableWord extends VersionedRecord {
  id?: string | null;
  word?: string | null;
  audio_cache?: { word?: string | null; updated_at?: unknown; _updated_at?: unknown } | null;
  audio_version?: unknown;
  audio_updated_at?: unknown;
}

export function toVersionStamp(value: unknown): string | null {
  if (!value) return null;
  return value instanceof Date ? value.toISOString() : String(value);
}

const firstStamp = (...values: unknown[]) => toVersionStamp(values.find(Boolean));

export const getContentVersion = (record: VersionedRecord): string | null =>
  firstStamp(
    record.updated_date,
    record.content_version,
    record.content_updated_at,
    record.updated_at,
    record.modified_date,
  );

/** Changes when the word's sound is made anew, so that devices stop playing the file they keep. */
export const getAudioVersion = (word: PlayableWord): string | null =>
  firstStamp(
    word.audio_version,
    word.audio_updated_at,
    word.audio_cache?.updated_at,
    word.audio_cache?._updated_at,
  ) ?? getContentVersion(word);
