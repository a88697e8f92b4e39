import { number, text } from "../../readers";
import type { Routes } from "../types";
import { draftsOf } from "./customContent";
import { serveRuns } from "./dialogueRuns";
import { bestTakes, roundSources } from "./practice";

/** Names a sentence of a passage among all that its learner reads. */
const sentenceKey = (draftId: string, ordinal: number) => `${draftId} ${ordinal}`;

roundSources.custom_passage = ({ draft_id, sentence_ordinal }, context) => {
  const draft = draftsOf(context).passages.find(({ id }) => id === text(draft_id));
  const ordinal = number(sentence_ordinal);
  const sentence = draft?.sentences.find(({ global_ordinal }) => global_ordinal === ordinal);
  if (!draft || !sentence) return null;
  return { text: sentence.spoken_text, target: sentenceKey(draft.id, ordinal) };
};

export const readingAloudRoutes: Routes = (app) => {
  const base = "/api/local/voice/practice";

  serveRuns(app, {
    path: "custom-dialogue",
    sourceType: "custom_dialogue",
    turnField: "turn_id",
    find: ({ draft_id }, context) => {
      const found = draftsOf(context).dialogues.find(({ id }) => id === text(draft_id));
      return found && { id: found.id, draft: found, turns: found.turns };
    },
  });

  app.get(`${base}/custom-dialogue/scores`, (c) => {
    const { context } = c.var;
    const draft = draftsOf(context).dialogues.find(({ id }) => id === c.req.query("draft_id"));
    const takes = bestTakes(context.world, context.requireUser().email, "custom_dialogue");
    const turns = takes
      .filter(({ target }) => draft?.turns.some(({ id }) => id === target))
      .map(({ target, score, assessment }) => ({ turn_id: target, score, assessment }));
    return c.json({ ok: true, turns });
  });

  app.get(`${base}/custom-passage/scores`, (c) => {
    const { context } = c.var;
    const draftId = text(c.req.query("draft_id"));
    const takes = bestTakes(context.world, context.requireUser().email, "custom_passage");
    const sentences = takes
      .map(({ target, score, assessment }) => ({ target: text(target), score, assessment }))
      .filter(({ target }) => target.startsWith(sentenceKey(draftId, 0).slice(0, -1)))
      .map(({ target, ...take }) => ({ sentence_ordinal: Number(target.split(" ")[1]), ...take }));
    return c.json({ ok: true, sentences });
  });
};
