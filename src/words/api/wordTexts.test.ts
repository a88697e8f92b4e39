import "@/i18n/loadAllMessages";
import { expect, test } from "vitest";
import {
  getSenseFrequencyRank,
  getUsFrequencyBand,
  getWordFrequencyBadge,
  getWordFrequencyScore,
  resolveFrequencyRank,
} from "./frequency";
import {
  defaultPosKey,
  getPosLabel,
  normalizePosForWeights,
  normalizePosKey,
  parsePosWeights,
  sortPosGroups,
} from "./pos";
import { buildFallbackWordSenses, buildPreviewSenses } from "./provisionalSenses";
import { groupSensesByPos, groupWordSensesByPos } from "./senseGroups";
import { parseTranslation } from "./translation";

test.each([
  ["Noun.", "n", "n"],
  ["VT.", "vt", "v"],
  ["interj", "int", "interj"],
  ["", "n", "n"],
  [null, "n", "n"],
  ["phrase", "phrase", "phrase"],
  ["n. ", "n.", "n."],
  ["constructor", "constructor", "constructor"],
])("the part of speech %j is %s, and %s among weights", (value, key, weightKey) => {
  expect(normalizePosKey(value)).toBe(key);
  expect(normalizePosForWeights(value)).toBe(weightKey);
});

test.each([
  ["n:60/v:40", { n: 60, v: 40 }, "n"],
  ["vt:30 vi:50,adj:45.5", { v: 50, adj: 45.5 }, "v"],
  ["n: 60", {}, "n: 60"],
  ["adj:0", { adj: 0 }, "adj"],
  ["int:9/n:1", { interj: 9, n: 1 }, "int"],
  ["adj", {}, "adj"],
  [null, {}, "n"],
])("the weights %j", (text, weights, heaviest) => {
  expect(Object.fromEntries(parsePosWeights(text))).toEqual(weights);
  expect(defaultPosKey(text)).toBe(heaviest);
});

test.each([
  ["by weight", "v n adj", { pos: "n:60/v:40" }, "n v adj"],
  ["a weight of 0 before none", "n adj", { pos: "adj:0" }, "adj n"],
  [
    "verbs share a weight, then the lines decide",
    "vt vi",
    { pos: "v:9", translation: "vi. 走\nvt. 遛" },
    "vi vt",
  ],
  ["only the lines", "v n", { translation: "[计] 书\nn. 书" }, "n v"],
  ["verbs first when nothing is known", "n phr v", null, "v n phr"],
])("groups stand in order: %s", (_case, given, word, expected) => {
  const groups = given.split(" ").map((pos) => ({ pos }));
  expect(
    sortPosGroups(groups, word)
      .map(({ pos }) => pos)
      .join(" "),
  ).toBe(expected);
});

test("labels follow the language, and an unknown part of speech labels itself", () => {
  expect(getPosLabel("interjection", "zh-TW")).toMatchObject({ short: "int.", label: "感嘆詞" });
  expect(getPosLabel("xyz", "en")).toMatchObject({ short: "xyz.", label: "xyz" });
});

test("a sense's rank comes from its rank, its level or its share of uses", () => {
  const ranks = [
    { frequency_rank: "2" as unknown as number },
    { frequency_level: "HIGH" },
    { frequency_rank: 5, frequency_level: "rare" },
    {},
  ].map(getSenseFrequencyRank);
  expect(ranks).toEqual([2, 2, 4, 3]);

  const resolved = [
    [null, 30],
    [" Core ", 5],
    ["5", 50],
    [null, null],
    ["02", null],
    ["", 9.99],
  ] as const;
  expect(resolved.map(([value, percent]) => resolveFrequencyRank(value, percent))).toEqual([
    2, 1, 1, 3, 2, 4,
  ]);
});

test("corpus ranks give a score and a level, United States ranks a band of another scale", () => {
  const scores = [
    [0, 500],
    [1, 1],
    [30_000, 30_000],
    [null, undefined],
  ] as const;
  expect(scores.map(([bnc, frq]) => getWordFrequencyScore(bnc, frq))).toEqual([76, 97, 1, null]);

  const ranks = [145, 146, 1008, 1009, 3162, 3163, 8955, 8956];
  expect(ranks.map((rank) => getWordFrequencyBadge(rank, 0)?.level)).toEqual([
    "veryHigh",
    "high",
    "high",
    "mediumHigh",
    "mediumHigh",
    "medium",
    "medium",
    "low",
  ]);
  expect([0, 1000, 1001, 12_000, 12_001].map(getUsFrequencyBand)).toEqual([
    null,
    "veryHigh",
    "high",
    "medium",
    "low",
  ]);
});

test.each([
  [
    "tag lines join the part of speech above",
    "n. 苹果；苹果树\n[计] 苹果电脑\n书",
    "v:9",
    "n 苹果|n 苹果树|n [计] 苹果电脑",
    "n 苹果|n 苹果树",
  ],
  ["a tag line alone", "[网络] 苹果", "n:9", "v [网络] 苹果", ""],
  [
    "plain lines take the word's own part of speech",
    "轻的, 浅的\nV. 点燃\n掉",
    "adj:60/v:40",
    "adj 轻的|adj 浅的|v 点燃",
    "adj 轻的|adj 浅的|v 点燃",
  ],
  ["no blank after the full stop", "n.书", null, "n n.书", "n n.书"],
  ["nothing", null, null, "", ""],
])("a translation: %s", (_case, translation, pos, kept, dropped) => {
  const read = (tagLines: "keep" | "drop") =>
    parseTranslation(translation, pos, tagLines)
      .map(({ posKey, text }) => `${posKey} ${text}`)
      .join("|");
  expect(read("keep")).toBe(kept);
  expect(read("drop")).toBe(dropped);
});

test("provisional senses count for each part of speech, and dropped repeats use up numbers", () => {
  const word = {
    id: "w",
    pos: "n:60/v:40",
    translation: "n. 苹果；苹果树；果实\nv. 吃",
    card_translations: [{ part_of_speech: "n.", translation_zh: "苹果", usage_percent: 80 }],
  };
  const summary = buildFallbackWordSenses(word).map(
    (sense) => `${sense.id} ${sense.meaning_cn} ${sense.frequency_level}`,
  );
  expect(summary).toEqual([
    "fallback_n_1 苹果 common",
    "fallback_n_3 苹果树 normal",
    "fallback_n_4 果实 normal",
    "fallback_v_1 吃 common",
  ]);
  expect(buildPreviewSenses(word).map(({ id }) => id)).toEqual([
    "tmp_n_1",
    "tmp_n_2",
    "tmp_n_3",
    "tmp_v_1",
  ]);
  expect(buildFallbackWordSenses({ id: "w", pos: "adj:9", definition: "very old" })).toMatchObject([
    { id: "fallback_definition_1", pos: "adj", meaning_cn: "very old" },
  ]);
});

test("senses group by part of speech, the common ones first; only the learner's marks need repeats", () => {
  const senses = [
    { id: "a", pos: "adj.", meaning_cn: "轻的", frequency_rank: 3 },
    { id: "b", pos: "adjective", meaning_cn: "轻的", frequency_rank: 1 },
    { id: "c", pos: "n", meaning_cn: "光", frequency_rank: 2 },
    { id: "d", pos: "n", meaning_cn: "", frequency_rank: 4 },
    { id: "e", pos: "n", meaning_cn: "灯", frequency_rank: 1 },
  ];
  const word = { pos: "n:70/adj:30" };
  const ids = (groups: typeof groupSensesByPos) =>
    groups(senses, word)
      .map((group) => group.senses.map(({ id }) => id).join(""))
      .join(" ");
  expect(ids(groupWordSensesByPos)).toBe("ec a");
  expect(ids(groupSensesByPos)).toBe("ecd ba");
});
