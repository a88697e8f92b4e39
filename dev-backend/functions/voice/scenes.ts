import { fields, text } from "../../readers";
import { Refusal } from "../../refusal";
import type { FunctionTable, Routes } from "../types";
import { type Dialogue, serveRuns, serveSessions } from "./dialogueRuns";
import { RESTAURANT, ROLE_LABELS } from "./sceneTexts";

const situations = RESTAURANT.map(({ title_en, title_zh, lines }, index) => ({
  id: `situation_${index + 1}`,
  title_en,
  title_zh,
  dialogue: {
    id: `dialogue_${index + 1}`,
    turns: lines.map(([speaker_role, text_en, text_zh], place) => ({
      id: `turn_${index + 1}_${place + 1}`,
      speaker_role,
      text_en,
      text_zh,
    })),
  } satisfies Dialogue,
}));

const packs = [
  {
    id: "pack_restaurant",
    title_en: "At a restaurant",
    title_zh: "在餐馆",
    locked: false,
    situations: situations.map(({ id, title_en, title_zh }) => ({ id, title_en, title_zh })),
  },
  {
    id: "pack_office",
    title_en: "At the office",
    title_zh: "在公司",
    locked: true,
    situations: [],
  },
];

const findSituation = ({ situation_id }: { situation_id?: unknown }) =>
  situations.find(({ id }) => id === text(situation_id));

export const scenesFunctions: FunctionTable = {};

export const scenesRoutes: Routes = (app) => {
  const base = "/api/local/voice/practice/scene";

  app.get(`${base}/packs`, (c) => {
    c.var.context.requireUser();
    return c.json({ ok: true, packs });
  });

  app.post(`${base}/situation-preview`, async (c) => {
    c.var.context.requireUser();
    const situation = findSituation(fields(await c.req.json()));
    if (!situation) throw new Refusal(404, { error: "No such scene", code: "SCENE_NOT_FOUND" });
    const { title_en, title_zh, dialogue } = situation;
    const speakers = dialogue.turns.map(({ speaker_role }) => speaker_role);
    const roles = [...new Set(speakers)];
    return c.json({
      ok: true,
      situation: { title_en, title_zh },
      roles: roles.map((role_key) => ({ role_key, ...ROLE_LABELS[role_key] })),
      dialogues: [
        {
          dialogue_id: dialogue.id,
          turns: dialogue.turns.map(({ id, speaker_role, text_en, text_zh }) => ({
            turn_id: id,
            speaker_role,
            text: text_en,
            translation_cn: text_zh,
          })),
        },
      ],
      total_turns: speakers.length,
      turn_counts: Object.fromEntries(
        roles.map((role) => [role, speakers.filter((speaker) => speaker === role).length]),
      ),
    });
  });

  serveSessions(app);
  serveRuns(app, {
    path: "scene",
    sourceType: "scene_dialogue",
    turnField: "dialogue_turn_id",
    find: (body) => findSituation(body)?.dialogue,
  });
};
