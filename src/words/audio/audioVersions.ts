type Stamp = string | number | Date | null;

/** The fields that tell one state of a record from the next. Replies carry any of them, or none. */
interface VersionedRecord {
  updated_date?: Stamp;
  content_version?: Stamp;
  content_updated_at?: Stamp;
  updated_at?: Stamp;
  modified_date?: Stamp;
}

/** What the word audio reads of a word: full records, queue cards and search rows all fit. */
export interface PlayableWord extends VersionedRecord {
  id?: string | null;
  word?: string | null;
  audio_cache?: { word?: string | null; updated_at?: Stamp; _updated_at?: Stamp } | null;
  audio_version?: Stamp;
  audio_updated_at?: Stamp;
}

export function toVersionStamp(value: Stamp | undefined): string | null {
  if (!value) return null;
  return value instanceof Date ? value.toISOString() : String(value);
}

const firstStamp = (...values: (Stamp | undefined)[]) => toVersionStamp(values.find(Boolean));

const getContentVersion = (record: VersionedRecord): string | null =>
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
