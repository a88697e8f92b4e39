// @vitest-environment jsdom
import { expect, test, vi } from "vitest";
import { invokeFunction } from "@/api/localApi";
import { claimSession } from "@/api/sessionOwner";
import { getReviewSaves } from "./reviewSaves";
import { createReviewSession } from "./reviewSession";

vi.mock("@/api/localApi", async (original) => ({
  ...(await original<object>()),
  invokeFunction: vi.fn(),
}));

// It goes on in idle moments, when this page is gone.
vi.mock("./seedWordCache", () => ({ seedWordCache: vi.fn() }));

const dueQueue = (...refs: string[]) => ({
  items: refs.map((word_ref) => ({ word_ref })),
  cards: refs.map((ref) => ({ id: `id-${ref}`, ref })),
});

test("when a word turns out not to be due, the ones behind the next word are asked for anew", async () => {
  const saves = getReviewSaves("learner@example.com");
  const session = createReviewSession("learner@example.com", saves);
  const due = vi.fn(() => dueQueue());
  vi.mocked(invokeFunction).mockImplementation((_name, payload) =>
    Promise.resolve(payload?.action === "submitReviewResult" ? { stale: true } : due()),
  );
  session.offerWords(dueQueue("reviewed elsewhere", "in sight", "old"));

  session.handleRating("reviewed elsewhere", 4);
  due.mockReturnValue(dueQueue("in sight", "new"));
  await saves.whenIdle();
  await vi.waitFor(() =>
    expect(session.getRound().items.map((item) => item.word_ref)).toEqual([
      "reviewed elsewhere",
      "in sight",
      "new",
    ]),
  );
});

test("a word in sight stays there, though its earlier rating goes out when the network is back", async () => {
  vi.spyOn(console, "error").mockReturnValue();
  const email = "offline@example.com";
  claimSession(email);
  const saves = getReviewSaves(email);
  const session = createReviewSession(email, saves);
  vi.mocked(invokeFunction).mockRejectedValue(new TypeError("Failed to fetch"));
  session.offerWords(dueQueue("one", "two"));
  session.handleRating("one", 4);
  session.handleRating("two", 4);
  await saves.whenIdle();

  session.reviewAgain();
  session.offerWords(dueQueue("one", "two", "three"));
  window.dispatchEvent(new Event("online"));
  session.dropResent();
  expect(session.getRound().items.map((item) => item.word_ref)).toEqual(["one", "three"]);
});
