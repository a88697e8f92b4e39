/*
 * Keeps hand-written extra fields for a few words and hands them out by spelling. `seedWords` in
 * words.ts spreads the result last over each word record, so a field given here replaces the one
 * worked out from the word list, while a word without an entry gets an empty object that changes
 * nothing. The lookup asks for an own property, so a word such as `constructor` cannot pick up a
 * member of Object.prototype. What comes back is the table's entry itself, not a copy: the nested
 * lists and objects are shared by the records built from it and must not be changed in place.
 */
import type { WordRecord } from "../records";

/** What only a few words have: advanced modules, an explanation to listen to, related words. */
export const showcaseFields = (word: string): Partial<WordRecord> =>
  Object.hasOwn(showcase, word) ? (showcase[word] ?? {}) : {};

/**
 * A key must equal the seed word exactly, case included, or `seedWords` never asks for it. The
 * table stands below the function that reads it, which works because the function is called only
 * after this module has loaded. `light` has synonyms and antonyms twice, at the top level with
 * `difference_en` and again inside `advanced_content` with `meaning_zh`; an edit to one does not
 * reach the other. `resilient` has only the advanced part, and that without `semantic_evolution`,
 * so between them the two words cover an entry with the optional pieces and one without.
 */
const showcase: Record<string, Partial<WordRecord>> = {
  light: {
    audio_script:
      "light 最常见的意思是“光”和“灯”。想象早晨拉开窗帘，光一下子照进房间，这就是 light。" +
      "作形容词时，它表示“轻的”，也可以表示颜色“浅的”。作动词时，light a candle 就是点燃一支蜡烛。",
    etymology: {
      origin_zh: "来自古英语中表示“明亮”的词；“轻的”一义来自另一个写法相近的古词。",
      parts: [{ part: "light", meaning_zh: "光；轻" }],
      essence_zh: "一个拼写，两条来源：光亮与轻巧。",
    },
    common_phrases: [
      {
        phrase: "in the light of",
        meaning_en: "thinking about something that is now known",
        meaning_zh: "鉴于；根据",
        example_en: "In the light of the weather, we stayed at home.",
        example_zh: "鉴于天气情况，我们待在了家里。",
      },
      {
        phrase: "come to light",
        meaning_en: "to become known",
        meaning_zh: "为人所知；暴露",
        example_en: "New facts came to light last week.",
        example_zh: "上周有新的事实浮出水面。",
      },
    ],
    synonyms: [
      {
        word: "brief",
        difference_en: "short in time, while light is small in weight or force",
        difference_zh: "brief 指时间短，light 指分量轻",
      },
      {
        word: "luminous",
        difference_en: "giving off light by itself",
        difference_zh: "luminous 强调自身发光",
      },
    ],
    antonyms: [
      {
        word: "severe",
        difference_en: "very strong or bad",
        difference_zh: "程度严重，与轻微相对",
      },
      { word: "heavy", difference_en: "hard to lift", difference_zh: "重的" },
    ],
    derivatives: {
      root: { form: "light", meaning_en: "brightness", meaning_zh: "光亮" },
      derivative_words: [
        { word: "lighten", part_of_speech: "v", meaning_zh: "减轻；变亮" },
        { word: "lighting", part_of_speech: "n", meaning_zh: "照明" },
      ],
      inflections: [
        { form: "lit", label: "过去式" },
        { form: "lighter", label: "比较级" },
      ],
      cognates: [{ word: "Licht", language: "German", meaning_en: "light" }],
    },
    advanced_version: 1,
    advanced_content: {
      structure: {
        parts: [{ type_zh: "词根", part: "light", meaning_zh: "光；轻" }],
        logic_zh: "单个词根，不可再拆；加上 -en 就成了动词 lighten。",
      },
      word_family: [
        { word: "lighten", part_of_speech: "v", meaning_zh: "减轻；变亮" },
        { word: "lightly", part_of_speech: "adv", meaning_zh: "轻轻地" },
      ],
      collocations: [
        {
          sense_pos: "n",
          sense_zh: "光；灯",
          items: [
            { phrase: "bright light", meaning_zh: "强光" },
            { phrase: "switch on the light", meaning_zh: "开灯" },
          ],
        },
        {
          sense_pos: "adj",
          sense_zh: "轻的",
          items: [{ phrase: "a light meal", meaning_zh: "便餐" }],
        },
      ],
      synonyms: [
        { word: "brief", meaning_zh: "短暂的", difference_zh: "指时间短，不指分量轻" },
        { word: "luminous", meaning_zh: "发光的", difference_zh: "更书面，强调自身发光" },
      ],
      antonyms: [{ word: "heavy", meaning_zh: "重的" }],
      curated_examples: [
        {
          example_en: "A thin line of light showed under the door.",
          example_zh: "门下透出一线光。",
          note_zh: "这里 light 不可数。",
          source: "日常",
        },
      ],
      semantic_evolution: {
        origin_zh: "最早指日光。",
        evolution_zh: "后来也指灯，以及能让人看清的一切。",
        modern_zh: "今天还用于“看法、角度”，如 in a new light。",
        summary_zh: "有光，才看得见。",
      },
    },
  },
  resilient: {
    advanced_version: 1,
    advanced_content: {
      structure: {
        parts: [
          { type_zh: "前缀", part: "re-", meaning_zh: "回；再" },
          { type_zh: "词根", part: "sili", meaning_zh: "跳" },
          { type_zh: "后缀", part: "-ent", meaning_zh: "…的" },
        ],
        logic_zh: "受压之后能“跳回来”的，就是有弹性、有韧性的。",
      },
      word_family: [{ word: "resilience", part_of_speech: "n", meaning_zh: "韧性；弹性" }],
      collocations: [
        {
          sense_pos: "adj",
          sense_zh: "适应力强的",
          items: [{ phrase: "a resilient economy", meaning_zh: "有韧性的经济" }],
        },
      ],
      synonyms: [
        { word: "flexible", meaning_zh: "灵活的", difference_zh: "强调容易改变，不强调恢复" },
        {
          word: "hardy",
          meaning_zh: "耐寒的；吃苦耐劳的",
          difference_zh: "多指身体或植物经得起严酷条件",
        },
      ],
      antonyms: [{ word: "fragile", meaning_zh: "脆弱的" }],
      curated_examples: [
        {
          example_en: "The team proved resilient after two early defeats.",
          example_zh: "开局两连败之后，这支队伍展现了韧性。",
          note_zh: "常与 prove、remain 连用。",
          source: "体育",
        },
      ],
    },
  },
};
