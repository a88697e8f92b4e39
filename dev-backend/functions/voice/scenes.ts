import { compareTier } from "../../commerce";
import { type Fields, fields } from "../../readers";
import type { TierCode } from "../../records";
import { Refusal } from "../../refusal";
import { type World, worldState } from "../../world";
import type { Context, Routes } from "../types";
import { type Dialogue, serveRuns, serveSessions } from "./dialogueRuns";
import { OFFICE, RESTAURANT } from "./sceneTexts";

interface Situation {
  situation_key: string;
  title_zh: string;
  title_en: string;
  turns: { speaker_role: string; text_en: string; text_zh: string }[];
}

export interface ScenePack {
  id: string;
  packKey: string;
  titleZh: string;
  titleEn: string;
  /** Learners see what is published. */
  status: "draft" | "published" | "needs_repair";
  draftRev: number;
  /** Those below this membership see only its name. */
  tier_code: TierCode;
  /** Each with `role_key`, its labels and its voice. */
  roles: Fields[];
  situations: Situation[];
}

const role = (role_key: string, label_zh: string, voice_profile: string): Fields => ({
  role_key,
  label_zh,
  label_en: role_key,
  voice_profile,
});

const written = (texts: typeof RESTAURANT): Situation[] =>
  texts.map(({ lines, ...titles }, index) => ({
    ...titles,
    situation_key: `sit${String(index + 1).padStart(2, "0")}`,
    turns: lines.map(([speaker_role, text_en, text_zh]) => ({ speaker_role, text_en, text_zh })),
  }));

/** Administrators import, publish and withdraw them. */
export const scenePacks = worldState<ScenePack[]>(() => [
  {
    id: "pack_restaurant",
    packKey: "restaurant.basic",
    titleZh: "在餐馆",
    titleEn: "At a restaurant",
    status: "published",
    draftRev: 4,
    tier_code: "registered_member",
    roles: [
      role("Guest", "客人", "warm_female"),
      role("Waiter", "服务员", "calm_male"),
      role("Friend", "朋友", "warm_female"),
    ],
    situations: written(RESTAURANT),
  },
  {
    id: "pack_office",
    packKey: "office.basic",
    titleZh: "在公司",
    titleEn: "At the office",
    status: "published",
    draftRev: 2,
    tier_code: "premium_member",
    roles: [role("Colleague", "同事", "warm_female"), role("Manager", "经理", "calm_male")],
    situations: written(OFFICE),
  },
]);

const openPacks = (world: World) =>
  scenePacks(world).filter(({ status }) => status === "published");

const situationId = (pack: ScenePack, { situation_key }: Situation) =>
  `${pack.id}_${situation_key}`;

function findSituation({ situation_id }: Fields, { world }: Context) {
  for (const pack of openPacks(world)) {
    const situation = pack.situations.find((own) => situationId(pack, own) === situation_id);
    if (!situation) continue;
    const id = situationId(pack, situation);
    const turns = situation.turns.map((turn, index) => ({ ...turn, id: `${id}_${index + 1}` }));
    return { pack, situation, dialogue: { id, turns } satisfies Dialogue };
  }
  return undefined;
}

export const scenesRoutes: Routes = (app) => {
  const base = "/api/local/voice/practice/scene";

  app.get(`${base}/packs`, (c) => {
    const { world, requireUser } = c.var.context;
    const user = requireUser();
    const packs = openPacks(world).map((pack) => ({
      id: pack.id,
      title_en: pack.titleEn,
      title_zh: pack.titleZh,
      locked: compareTier(user, pack.tier_code) > 0,
      situations: pack.situations.map((situation) => ({
        id: situationId(pack, situation),
        title_en: situation.title_en,
        title_zh: situation.title_zh,
      })),
    }));
    return c.json({ ok: true, packs });
  });

  app.post(`${base}/situation-preview`, async (c) => {
    c.var.context.requireUser();
    const found = findSituation(fields(await c.req.json()), c.var.context);
    if (!found) throw new Refusal(404, { error: "No such scene", code: "SCENE_NOT_FOUND" });
    const { pack, dialogue } = found;
    const { title_en, title_zh } = found.situation;
    const speakers = dialogue.turns.map(({ speaker_role }) => speaker_role);
    const roles = [...new Set(speakers)];
    return c.json({
      ok: true,
      situation: { title_en, title_zh },
      roles: roles.map((role_key) => ({
        role_key,
        ...pack.roles.find((own) => own.role_key === role_key),
      })),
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
    find: (body, context) => findSituation(body, context)?.dialogue,
  });
};
