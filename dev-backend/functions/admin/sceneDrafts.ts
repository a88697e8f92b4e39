/*
 * Checks scene drafts against stored scene packs, imports them, and moves packs between draft,
 * published and needs_repair. A draft becomes a list of situations in situationsOf, compare sets
 * that list against the pack, and analyze wraps the result in a report. commitSceneDraft runs the
 * same analysis again and writes only when the revision matches, the pack is a draft and something
 * differs. The pack's draftRev links the two calls, since a commit that writes raises it by one.
 */
import { type Fields, text } from "../../readers";
import { Refusal } from "../../refusal";
import type { World } from "../../world";
import type { FunctionTable, Payload } from "../types";
import { scenePacks, type ScenePack } from "../voice/scenes";
import { forAdministrators } from "./pointsAdmin";

type Situation = ScenePack["situations"][number];

/**
 * Anything that is not an array counts as an empty list, so a draft without dialogues gives
 * situations without turns instead of failing. The entries themselves are cast, not checked.
 */
const recordsOf = (list: unknown) => (Array.isArray(list) ? (list as Fields[]) : []);

/** What a draft says about each of its situations. */
const situationsOf = (draft: Fields): Situation[] =>
  recordsOf(draft.situations).map(({ situation_key, title_zh, title_en }, index) => ({
    situation_key: text(situation_key),
    title_zh: text(title_zh),
    title_en: text(title_en) || text(title_zh),
    // A dialogue that names no situation belongs to the first one.
    turns: recordsOf(draft.dialogues)
      .filter(
        (dialogue) => (dialogue.situation_key ?? (index ? "" : situation_key)) === situation_key,
      )
      .flatMap(({ turns }) => recordsOf(turns))
      .map(({ speaker_role, en, zh }) => ({
        speaker_role: text(speaker_role),
        text_en: text(en),
        text_zh: text(zh),
      })),
  }));

/**
 * Compares JSON text, so the order of keys counts. situationsOf builds its fields in one fixed
 * order, and a stored situation with the same values in another order would show as changed.
 */
const isSame = (a: unknown, b: unknown) => JSON.stringify(a) === JSON.stringify(b);

/**
 * Lists what an import would do, removals first. With a and b stored and b and c proposed, a
 * whole-pack import removes a, compares b and adds c; a partial import leaves a out of the list.
 */
function compare(pack: ScenePack, proposed: Situation[], isWhole: boolean) {
  // The position is found by object identity and counted from 1, so the list passed in must be the
  // one that holds this very situation.
  const state = (situation: Situation, list: Situation[]) => ({
    titleZh: text(situation.title_zh),
    sortOrder: list.indexOf(situation) + 1,
  });
  const changes = proposed.map((situation) => {
    const existing = pack.situations.find((old) => old.situation_key === situation.situation_key);
    const changed = isSame(existing, situation) ? "unchanged" : "changed";
    // For a situation the pack does not have yet, status is "added" and the result of the
    // comparison is ignored. changedParts says "metadata" for any difference, also one in the
    // turns.
    return {
      situationKey: situation.situation_key,
      status: existing ? changed : "added",
      changedParts: existing && changed === "changed" ? ["metadata"] : [],
      existing: existing ? state(existing, pack.situations) : null,
      proposed: state(situation, proposed),
      proposedContent: { situationSentences: [], dialogues: [] },
    };
  });
  const keys = new Set(proposed.map(({ situation_key }) => situation_key));
  const removed = isWhole
    ? pack.situations.filter(({ situation_key }) => !keys.has(situation_key))
    : [];
  return [
    ...removed.map((situation) => ({
      situationKey: situation.situation_key,
      status: "removed",
      existing: state(situation, pack.situations),
      proposed: null,
    })),
    ...changes,
  ];
}

/**
 * The report's found has three outcomes: null when the input lacks a key or a situations array,
 * false when no pack has the key, true with the full report. Nothing is written here, so it can be
 * called as often as needed.
 */
function analyze({ draft, pack_key, expected_draft_rev, import_scope }: Payload, world: World) {
  const document = draft as Fields;
  const errors = [
    ...(text(pack_key) ? [] : ["pack_key 缺失"]),
    ...(Array.isArray(document.situations) ? [] : ["situations 必须是数组"]),
  ];
  if (errors.length > 0) return { found: null, errors };
  const pack = scenePacks(world).find(({ packKey }) => packKey === pack_key);
  if (!pack) return { found: false, errors: [] };

  const situations = compare(pack, situationsOf(document), import_scope === "whole_pack");
  // A pack that is not a draft still gets its full diff; the status just sets canCommit to false
  // and adds an error.
  const isDraft = pack.status === "draft";
  // Takes the turns of all dialogues in the draft, including those whose situation_key matches no
  // listed situation. commitSceneDraft later returns the number of these lines as created.
  const lines = recordsOf(document.dialogues).flatMap(({ turns }) => recordsOf(turns));
  // A missing expected_draft_rev counts as a conflict, because the comparison is strict. isNoop
  // also holds for an empty diff, such as a partial import without situations, while a removal
  // makes it false.
  return {
    found: true,
    pack: { packKey: pack.packKey, status: pack.status },
    conflict: expected_draft_rev !== pack.draftRev,
    currentDraftRev: pack.draftRev,
    canCommit: isDraft,
    isNoop: situations.every(({ status }) => status === "unchanged"),
    errors: isDraft ? [] : ["只有草稿状态的场景包可以导入"],
    warnings: [],
    diff: { situations, cacheStatus: "ready", cacheChanges: [] },
    sentenceResolution: {
      bySentence: lines.map(({ en }) => ({ resolution: "new", normalizedText: text(en) })),
    },
    configurationBlockers: blockersOf(pack),
  };
}

/**
 * Used in two ways: analyze reports the blockers without stopping an import, while
 * publishScenePack refuses as long as there are some. A pack can thus be filled before its roles
 * have voices.
 */
const blockersOf = ({ roles }: ScenePack) =>
  roles
    .filter(({ voice_profile, role_key }) => voice_profile === "" && role_key)
    .map(({ role_key }) => ({ message: "角色没有音色", affectedRoleKeys: [role_key] }));

function packOf({ pack_id }: Payload, world: World): ScenePack {
  const pack = scenePacks(world).find(({ id }) => id === pack_id);
  if (!pack) throw new Refusal(404, { error: "场景包不存在" });
  return pack;
}

const functions: FunctionTable = {
  listScenePacks: (_payload, { world }) => ({
    packs: scenePacks(world).map(({ situations: _situations, ...pack }) => pack),
  }),
  analyzeSceneDraft: (payload, { world }) => analyze(payload, world),
  commitSceneDraft: (payload, { world }) => {
    // The analysis is repeated on the current pack, so a commit does not depend on what an earlier
    // analyzeSceneDraft call returned.
    const report = analyze(payload, world);
    const pack = scenePacks(world).find(({ packKey }) => packKey === payload.pack_key);
    // The early exits of analyze carry no canCommit, so testing for that property sorts out
    // malformed drafts and lets the lines below use the full report.
    if (!pack || !("canCommit" in report)) return { ok: false, reason: "草稿未通过校验" };
    if (report.conflict) return { ok: false, conflictReason: "draft_rev 已变化" };
    if (!report.canCommit) return { ok: false, reason: "场景包不是草稿" };
    // An import that changes nothing succeeds without raising draftRev, so analyses made by others
    // stay valid.
    if (report.isNoop) return { ok: true, noop: true, draftRev: pack.draftRev };
    const proposed = situationsOf(payload.draft as Fields);
    const keys = new Set(proposed.map(({ situation_key }) => situation_key));
    const kept = pack.situations.filter(({ situation_key }) => !keys.has(situation_key));
    // A partial import puts the untouched situations first and the proposed ones after them: a, b,
    // c with a draft of b becomes a, c, b. A whole-pack import takes over the draft's list and
    // order.
    pack.situations = payload.import_scope === "whole_pack" ? proposed : [...kept, ...proposed];
    // Anyone still holding the old number now gets a conflict: after a commit from 3 to 4, a draft
    // sent with 3 is turned away.
    pack.draftRev += 1;
    const created = report.sentenceResolution.bySentence.length;
    return { ok: true, draftRev: pack.draftRev, created, reused: 0 };
  },
  createScenePack: ({ pack_key, title_zh, title_en, roles }, { world }) => {
    const packKey = text(pack_key);
    // Analysis and commit find a pack by packKey, so the key must stay unique.
    if (scenePacks(world).some((pack) => pack.packKey === packKey)) {
      throw new Refusal(409, { error: "pack_key 已存在" });
    }
    // A new pack has no situations, so it cannot be published until a commit has added some.
    const pack: ScenePack = {
      id: world.newId("pack"),
      packKey,
      titleZh: text(title_zh),
      titleEn: text(title_en) || text(title_zh),
      tier_code: "registered_member",
      status: "draft",
      draftRev: 0,
      roles: recordsOf(roles),
      situations: [],
    };
    scenePacks(world).push(pack);
    return { pack };
  },
  publishScenePack: (payload, { world }) => {
    const pack = packOf(payload, world);
    const configurationBlockers = blockersOf(pack);
    // The refusal names missing content first when both problems exist, but the blockers are sent
    // along either way. The pack's status is not looked at, so a withdrawn pack can be published
    // again directly.
    if (pack.situations.length === 0 || configurationBlockers.length > 0) {
      const error = pack.situations.length === 0 ? "场景包没有内容" : "角色音色配置不完整";
      throw new Refusal(409, { error, rejectedSentences: [], configurationBlockers });
    }
    pack.status = "published";
    return {};
  },
  withdrawScenePack: (payload, { world }) => {
    // A withdrawn pack is not a draft, so analyze reports canCommit as false and imports into it
    // are refused.
    packOf(payload, world).status = "needs_repair";
    return {};
  },
};

/**
 * Each handler is its own function here, with no action to dispatch on, so the administrator check
 * is wrapped around them one by one.
 */
export const sceneDraftsFunctions: FunctionTable = Object.fromEntries(
  Object.entries(functions).map(([name, handler]) => [name, forAdministrators(handler)]),
);
