import { readTime } from "@/i18n/readTime";
import type { UserVocabularyLearningState } from "@/study/api/vocabularies";
import type { VocabularyList } from "@/words/api/records";

const isSystemVocabularyCopy = (list: VocabularyList): boolean =>
  Boolean(list.source_row?.source_system_vocabulary_id?.trim());

/** The learner's own lists first, then the copies of system vocabularies, the latest joined first. */
export function orderOwnVocabularies(
  lists: readonly VocabularyList[],
  states: readonly UserVocabularyLearningState[],
): VocabularyList[] {
  const stateOf = new Map(states.toReversed().map((state) => [state.vocabulary_id, state]));
  const generation = ({ id }: VocabularyList) => stateOf.get(id)?.generation ?? 0;
  const changed = ({ id }: VocabularyList) =>
    readTime(stateOf.get(id)?.updated_date).getTime() || 0;

  const own = lists.filter((list) => !isSystemVocabularyCopy(list));
  const copies = lists
    .filter(isSystemVocabularyCopy)
    .toSorted((a, b) => generation(b) - generation(a) || changed(b) - changed(a));
  return [...own, ...copies];
}
