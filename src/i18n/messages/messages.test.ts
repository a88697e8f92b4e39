import "../loadAllMessages";
import { expect, test } from "vitest";
import { MESSAGE_DICTIONARIES } from "../translate";

const { en = {}, ...translated } = MESSAGE_DICTIONARIES;
const tables = { en, ...translated };
const keys = Object.keys(en);

const placeholders = (text = "") => (text.match(/\{\{\w+\}\}/g) ?? []).toSorted().join();

const faults = {
  "another set of keys": (table, key) =>
    !(key in table) || Object.keys(table).length !== keys.length,
  "an empty text": (table, key) => !table[key]?.trim(),
  // "This word is already in your learning plan" needs no number.
  "other placeholders": (table, key) =>
    key !== "library.enrollAllAlready.one" && placeholders(table[key]) !== placeholders(en[key]),
  "two counted forms": (table, key) =>
    table !== en && key.endsWith(".one") && table[key] !== table[key.replace(/one$/, "other")],
} satisfies Record<string, (table: Readonly<Record<string, string>>, key: string) => boolean>;

test.each(Object.entries(faults))("no language has %s", (_name, isFault) => {
  const found = Object.entries(tables).flatMap(([locale, table]) =>
    keys.filter((key) => isFault(table, key)).map((key) => `${locale}: ${key}`),
  );
  expect(found).toEqual([]);
});
