import { queryOptions } from "@tanstack/react-query";
import { callService } from "@/api/serviceReply";

/** A system word list, as the membership editor of a word shows it. */
export interface VocabularyMembership {
  id: string;
  name: string;
  slug: string;
  is_member: boolean;
}

const SERVICE = "adminWordVocabularyMembership";

export const listWordVocabularyMemberships = (wordId: string) =>
  callService<{ vocabularies: VocabularyMembership[] }>(SERVICE, {
    action: "list",
    word_id: wordId,
  });

export const setWordVocabularyMembership = (
  wordId: string,
  vocabularyId: string,
  member: boolean,
) =>
  callService(SERVICE, {
    action: "setMembership",
    word_id: wordId,
    vocabulary_id: vocabularyId,
    member,
  });

export const wordVocabularyMembershipsQuery = (wordId: string) =>
  queryOptions({
    queryKey: ["wordVocabularyMemberships", wordId],
    queryFn: () => listWordVocabularyMemberships(wordId),
    enabled: Boolean(wordId),
  });
