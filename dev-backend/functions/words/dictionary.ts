import { number, text } from "../../readers";
import type { WordRecord } from "../../records";
import { Refusal } from "../../refusal";
import { worldState } from "../../world";
import { type FunctionTable, RawResult } from "../types";

export const dictionaryFunctions: FunctionTable = {
  dictionarySearchService: (payload, { world, requireUser }) => {
    requireUser();
    const query = text(payload.query).toLowerCase();
    const matches = <T extends { word: string }>(rows: T[]) =>
      rows
        .filter(({ word }) => query !== "" && word.toLowerCase().startsWith(query))
        .toSorted((a, b) => (a.word < b.word ? -1 : 1));
    const found = [
      ...matches(world.records("WordV2").filter()),
      ...matches(world.records("ExtraWord").filter()),
    ];
    const offset = number(payload.offset);
    return {
      results: found.slice(offset, offset + number(payload.limit, 30)),
      total: found.length,
    };
  },

  promoteEcdictExtraWord: (payload, { world, requireUser }) => {
    requireUser();
    const extra = world.records("ExtraWord").get(text(payload.extra_word_id));
    if (!extra) throw new Refusal(404, { error: "extra_word_not_found" });
    const { id, source: _source, created_date: _date, ...entry } = extra;
    const word = world.records("WordV2").create({ ...entry, ref: `w:${entry.word}` });
    world.records("ExtraWord").delete(id);
    return word;
  },

  wordsApiDictionaryService: (payload, { world, requireUser }) => {
    requireUser();
    const word = text(payload.word);
    const reply = (status: string, data: unknown = null, cached = false) =>
      new RawResult({ provider: "wordsapi", word, status, data, cached });
    if (word === WITHOUT_SERVICE) return reply("unconfigured");

    const record = world.records("WordV2").find({ word });
    if (!record?.detail_content?.meanings) return reply("not_found");
    const cached = served(world).has(word);
    served(world).add(word);
    return reply("success", outsideEntry(record), cached);
  },
};

/** As if nobody had set up the outside dictionary. */
const WITHOUT_SERVICE = "zest";

const served = worldState(() => new Set<string>());

const POS_NAMES: Record<string, string> = {
  n: "noun",
  v: "verb",
  adj: "adjective",
  adv: "adverb",
  prep: "preposition",
  conj: "conjunction",
  pron: "pronoun",
};

const RELATED: Record<string, Record<string, string[]>> = {
  light: {
    synonyms: ["lamp", "brightness", "pale"],
    antonyms: ["dark", "heavy"],
    similarTo: ["bright", "weightless"],
    typeOf: ["illumination"],
    derivation: ["lighten", "lightness"],
  },
  bridge: { synonyms: ["span"], typeOf: ["structure", "card game"], derivation: ["bridgeable"] },
};

const outsideEntry = ({ word, phonetic, detail_content }: WordRecord) => ({
  word,
  results: detail_content?.meanings?.map((meaning, index) => ({
    definition: meaning.definition_en,
    partOfSpeech: POS_NAMES[meaning.part_of_speech] ?? meaning.part_of_speech,
    examples: meaning.examples.map(({ example_en }) => example_en),
    ...(index === 0 ? RELATED[word] : {}),
  })),
  pronunciation: { all: phonetic },
  syllables: { count: 1, list: [word] },
  frequency: 5.2,
});
