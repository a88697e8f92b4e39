import { queryOptions } from "@tanstack/react-query";
import { withDeadline } from "@/api/deadline";
import { entityClient } from "@/api/entities";
import { maybe, readLike } from "@/api/readLike";
import { callService } from "@/api/serviceReply";
import { vocabularyList, type VocabularyList } from "@/words/api/records";

const vocabularies = entityClient<VocabularyList>("VocabularyList", vocabularyList);

export const systemVocabulariesQuery = () =>
  queryOptions({
    queryKey: ["vocabularyLists", "generation"],
    queryFn: () => vocabularies.filter({ is_system: true }, "sort_order", 100),
  });

/** How far the words of a vocabulary have got, for one set of content. */
const generationRecord = {
  id: "",
  ...maybe({ cursor: 0, status: "" }),
};
type AdminGenerationRecord = typeof generationRecord;

const records = entityClient<AdminGenerationRecord>("AdminGenerationRecord", generationRecord);

export const generationRecordQuery = (vocab_id: string, content_types_key: string) =>
  queryOptions({
    queryKey: ["adminGenerationRecord", vocab_id, content_types_key],
    enabled: vocab_id !== "" && content_types_key !== "",
    // Another administrator may have gone on since.
    gcTime: 0,
    queryFn: async () => {
      const found = await records.filter({ vocab_id, content_types_key }, "-updated_date", 1);
      return found[0] ?? null;
    },
  });

/** Returns the record's id, which the reply to a change may leave out. */
export async function saveGenerationRecord(id: string | undefined, fields: object) {
  const saved: Partial<AdminGenerationRecord> | null = await withDeadline(
    id ? records.update(id, fields) : records.create(fields),
  );
  return saved?.id || id;
}

const queue = {
  items: [{ id: "", word: "", ...maybe({ queue_offset: 0 }) }],
  ...maybe({
    scanned_count: 0,
    total_count: 0,
    skipped_existing_count: 0,
    next_cursor: 0,
    remaining_count: 0,
    error: "",
  }),
};
export type GenerationQueue = Partial<typeof queue> & { done?: boolean };

interface QueueRequest {
  vocab_id: string;
  cursor: number;
  limit: number;
  content_types: readonly string[];
}
export async function nextWords(request: QueueRequest): Promise<GenerationQueue> {
  const reply = await callService("getVocabularyGenerationQueue", { ...request }, queue);
  // It would look like the end of the vocabulary.
  if (reply.error) throw new Error(reply.error);
  return reply;
}

const stepReply = maybe({ error: "", logs: [""] });

interface StepRequest {
  word_id: string;
  content_types: readonly string[];
  force_provider?: string;
}
/** Longer than any AI takes for a word. A lost answer must not hold up the words behind it for ever. */
const WORD_DEADLINE_MS = 15 * 60_000;

export async function generateWord(request: StepRequest) {
  const reply = await withDeadline(
    callService("adminGenerateContentStep", { ...request }),
    WORD_DEADLINE_MS,
  );
  const read = readLike(reply as typeof stepReply, stepReply) ?? {};
  if (read.error) throw new Error(read.error);
  return { logs: read.logs ?? [], stats: (reply as { stats?: object }).stats ?? {} };
}
