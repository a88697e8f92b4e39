/*
 * Checks the path of a draft from pasted text to the next step after its dry run: parsing,
 * collecting speakers, validating a new pack, and reading the report. The cases lean on malformed
 * input, since these functions should report or skip it and not throw.
 */
import { expect, test } from "vitest";
import type { SceneDraftReport } from "../api/scenePacks";
import { groupSentenceResolutions, resolveSceneImportPhase } from "./importReport";
import {
  collectDraftSpeakerRoles,
  parseSceneDraftText,
  SCENE_DRAFT_TEMPLATE,
  validateNewScenePack,
} from "./sceneDraft";

// An array and null are valid JSON, so they get past the parser and are turned away by the object
// check; only the last case fails in parsing.
test.each([
  [" \n", "请先粘贴或上传"],
  ["[1]", "必须是一个 JSON 对象"],
  ["null", "必须是一个 JSON 对象"],
  ['{"a":', "JSON 解析失败："],
])("%j is no draft", (text, error) => {
  const parsed = parseSceneDraftText(text);
  expect(parsed).toMatchObject({ draft: null, packKey: null });
  expect(parsed.error).toContain(error);
});

test("a draft names its pack as it is written, or none", () => {
  expect(parseSceneDraftText('{"pack_key":" a "}')).toMatchObject({ packKey: " a ", error: null });
  expect(parseSceneDraftText('{"pack_key":" "}')).toMatchObject({ packKey: null, error: null });
  expect(parseSceneDraftText(SCENE_DRAFT_TEMPLATE).packKey).toBe("general.clarification");
});

test("speakers are collected once, in order of appearance", () => {
  // The null entry, the blank role and the turns that are no list are all skipped. Guest comes
  // first because standalone sentences are read before dialogues.
  const draft = {
    standalone_sentences: [{ speaker_role: "guest" }, null, { speaker_role: " " }],
    dialogues: [{ turns: [{ speaker_role: "waiter" }, { speaker_role: "guest" }] }, { turns: 3 }],
  };
  expect(collectDraftSpeakerRoles(draft)).toEqual(["guest", "waiter"]);
  expect(collectDraftSpeakerRoles({ ...draft, standalone_sentences: "no" })).toEqual([
    "waiter",
    "guest",
  ]);
});

test("a new pack needs a title and roles that are complete and different", () => {
  const role = { role_key: "guest", label_zh: "客人", voice_profile: "warm" };
  expect(validateNewScenePack("餐厅", [role])).toEqual([]);
  expect(validateNewScenePack(" ", []).map(({ field }) => field)).toEqual(["titleZh", "roles"]);
  // The third role is blank and is reported as missing, not as a duplicate. Indexes count from 0,
  // while the message below counts roles from 1.
  const problems = validateNewScenePack("餐厅", [
    role,
    role,
    { role_key: "", label_zh: "", voice_profile: "" },
  ]);
  expect(problems.map(({ index, field }) => `${index} ${field}`)).toEqual([
    "1 role_key",
    "2 role_key",
    "2 label_zh",
    "2 voice_profile",
  ]);
  expect(problems[0]?.message).toBe('role_key "guest" 与第 1 个角色重复');
});

test("a dry run leads to the one thing that can be done next", () => {
  const ready = { found: true, canCommit: true };
  // The third case could be committed but has no pack, which shows that the lookup is judged
  // first.
  const phases: [SceneDraftReport | null, string][] = [
    [null, "idle"],
    [{}, "blocked"],
    [{ found: false, canCommit: true }, "needs_pack"],
    [{ ...ready, conflict: true, currentDraftRev: 3 }, "conflict"],
    [{ ...ready, isNoop: true }, "noop"],
    [ready, "ready"],
    [{ found: true }, "blocked"],
  ];
  for (const [report, phase] of phases) expect(resolveSceneImportPhase(report).phase).toBe(phase);
  // The unknown resolution counts towards the total of 3 but forms no group, and the groups come
  // in label order, not input order.
  const bySentence = [
    { resolution: "existing_rejected" },
    { resolution: "?" },
    { resolution: "new" },
  ];
  const { total, groups } = groupSentenceResolutions({ sentenceResolution: { bySentence } });
  expect([total, groups.map(({ kind }) => kind)]).toEqual([3, ["new", "existing_rejected"]]);
});
