import { fields, text } from "../../readers";
import type { WordRecord } from "../../records";
import { Refusal } from "../../refusal";
import type { Context, FunctionTable, Payload } from "../types";

export const advancedContentFunctions: FunctionTable = {
  getAdvancedContent: (payload, context) => contentOf(requireWord(payload, context)),

  saveAdvancedContent(payload, context) {
    const word = requireWord(payload, context);
    const saved = context.world.records("WordV2").update(word.id, {
      advanced_content: fields(payload.advanced_content),
      advanced_version: (word.advanced_version ?? 0) + 1,
    });
    return contentOf(saved ?? word);
  },
};

function requireWord(payload: Payload, { world, requireUser }: Context): WordRecord {
  requireUser();
  const word = world.records("WordV2").get(text(payload.word_id));
  if (!word) throw new Refusal(404, { error: "word_not_found" });
  return word;
}

const contentOf = ({ advanced_content, advanced_version }: WordRecord) => ({
  advanced_content: advanced_content ?? null,
  advanced_version: advanced_version ?? null,
});
