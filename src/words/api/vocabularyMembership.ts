import { queryOptions } from "@tanstack/react-query";
import { callService } from "@/api/serviceReply";
import { write } from "@/api/write";

/** A system word list, as the membership editor of a word shows it. */
export interface VocabularyMembership {
  id: string;
  name: string;
  slug: string;
  is_member: boolean;
}

const SERVICE = "adminWordVocabularyMembership";

async function listWordVocabularyMemberships(wordId: string): Promise<VocabularyMembership[]> {
  const { vocabularies } = await callService<{ vocabularies: VocabularyMembership[] }>(SERVICE, {
    action: "list",
    word_id: wordId,
  });
  return vocabularies ?? [];
}

const setWordVocabularyMembership = (wordId: string, vocabularyId: string, member: boolean) =>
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

export const vocabularyMembershipWrite = (wordId: string, vocabularyId: string) =>
  write(
    (member: boolean) => setWordVocabularyMembership(wordId, vocabularyId, member),
    // The list's own page shows it, too.
    () => [wordVocabularyMembershipsQuery(wordId).queryKey, ["vocabularyWords"]],
  );
