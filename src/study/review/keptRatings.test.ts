// @vitest-environment jsdom
import { expect, test, vi } from "vitest";
import { NO_MISSED_SENSES, type ReviewSaveEntry } from "./reviewItem";

const HOUR_MS = 60 * 60 * 1000;

const openPage = () => {
  vi.resetModules();
  return import("./keptRatings");
};

const rated = (saveId: string, finalRating: 1 | 4, hoursAgo: number): ReviewSaveEntry => ({
  saveId,
  item: { word_ref: saveId, word: { id: `id-${saveId}`, word: saveId, phonetic: "wɜːd" } },
  finalRating,
  missed: NO_MISSED_SENSES,
  reviewRunId: "run",
  ratedAt: Date.now() - hoursAgo * HOUR_MS,
});

test("ratings wait for their account and for one page, whatever others keep, and for no longer than a month", async () => {
  const [first, second, third] = [await openPage(), await openPage(), await openPage()];
  third.keepRatings("ann", [rated("twice", 4, 3)]);
  first.keepRatings("ann", [rated("late", 4, 31 * 24), rated("twice", 4, 2), rated("once", 4, 1)]);
  second.keepRatings("ann", [rated("saved", 4, 1)]);
  second.keepRatings("bob", [rated("other", 4, 1)]);
  second.keepRatings("ann", [rated("twice", 1, 0)]);

  const next = await openPage();
  const left = next.takeKeptRatings("ann");
  await Promise.all(left.map(({ isOurs }) => isOurs));
  const [twice, once, ...rest] = left.map(({ entry }) => entry);
  expect(rest).toEqual([]);
  expect(twice).toMatchObject({ saveId: "twice", finalRating: 1 });
  expect(once?.item.word).toEqual({ id: "id-once", word: "once" });

  next.keepRatings("ann", []);
  expect((await openPage()).takeKeptRatings("ann")).toEqual([]);

  const sideBySide = [await openPage(), await openPage()];
  const offered = sideBySide.flatMap((page) => page.takeKeptRatings("bob"));
  expect(offered.map(({ entry }) => entry.saveId)).toEqual(["other", "other"]);
  expect(await Promise.all(offered.map(({ isOurs }) => isOurs))).toEqual([true, false]);
});
