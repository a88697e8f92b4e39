import { expect, test } from "vitest";
import { maybe, readLike } from "./readLike";
import { unwrapServiceReply } from "./serviceReply";

const example = {
  name: "",
  count: 0,
  isFree: false,
  options: [""],
  words: [{ id: "" }],
  ...maybe({ note: "" }),
  ...maybe({ more: "" }),
};

test.each([
  [
    { name: 7, count: "7", isFree: 1, other: [] },
    { name: "7", count: 7, isFree: 1, other: [] },
  ],
  [{ name: { en: "a" }, count: "many", note: {} }, { name: "" }],
  [
    { name: null, words: null, note: null },
    { name: "", words: null, note: null },
  ],
  [{ options: ["a", { b: 1 }, "c"] }, { name: "", options: ["a", "", "c"] }],
  [{ words: [null, "x", { id: 1 }, {}] }, { name: "", words: [{ id: "1" }, { id: "" }] }],
  [{ words: ["x"], options: "a" }, { name: "" }],
])("%j reads as %j", (value, read) => {
  expect(readLike<unknown>(value, example)).toEqual(read);
});

test("a reply's fields that are null are missing, so that a default stands in", () => {
  const { words = [], count = 1 } = unwrapServiceReply({ words: null, count: null }, example);
  expect([words, count]).toEqual([[], 1]);
});

test.each(["text", [1], { words: {} }, { data: { words: ["x"] } }])(
  "a reply of %j is a failure, not an empty one",
  (reply) => {
    expect(() => unwrapServiceReply(reply, example)).toThrow("cannot be read");
    expect(() => unwrapServiceReply(reply)).not.toThrow();
  },
);
