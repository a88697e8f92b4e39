// @vitest-environment jsdom
import { act, StrictMode } from "react";
import { createRoot } from "react-dom/client";
import { expect, test, vi } from "vitest";
import { typingDelayMs, useTranscriptReveal } from "./useTranscriptReveal";

// React expects this flag where `act` is used and warns without it.
vi.stubGlobal("IS_REACT_ACT_ENVIRONMENT", true);
vi.useFakeTimers();

type Post = { role: "user" | "system"; text: string };
const coach = (text: string): Post => ({ role: "system", text });
const learner = (text: string): Post => ({ role: "user", text });

/**
 * Mounts a host that does nothing but call the hook, and keeps its latest result for `seen`.
 * Strict mode runs effects twice in development, so a timer that was not cleared would show up
 * here.
 */
function showTranscript() {
  const root = createRoot(document.createElement("div"));
  let state!: ReturnType<typeof useTranscriptReveal<Post>>;
  function Chat({ posts }: { posts: readonly Post[] }) {
    state = useTranscriptReveal(posts);
    return null;
  }
  return {
    show: (...posts: Post[]) =>
      act(() => {
        root.render(
          <StrictMode>
            <Chat posts={posts} />
          </StrictMode>,
        );
      }),
    seen: () => [...state.visible.map(({ text }) => text), ...(state.typing ? ["…"] : [])],
  };
}

const pass = (ms: number) =>
  act(() => {
    vi.advanceTimersByTime(ms);
  });

test("posts are typed one after the other, however often the host renders", () => {
  // At 8 ms a character, 100 make 800, raised to 1400; 250 make 2000; 1000 make 8000, cut to 2200.
  expect([0, 100, 250, 1000].map((length) => typingDelayMs("x".repeat(length)))).toEqual([
    1400, 1400, 2000, 2200,
  ]);

  const chat = showTranscript();
  chat.show(coach("hello"));
  expect(chat.seen()).toEqual(["…"]);
  // Seven steps of 200 ms, each after a render with a new list. If a new list restarted the wait,
  // the post would still be untyped after 1400 ms.
  for (let waited = 0; waited < 1400; waited += 200) {
    chat.show(coach("hello"));
    pass(200);
  }
  expect(chat.seen()).toEqual(["hello"]);

  const posts = [coach("hello"), learner("hi"), coach("one"), coach("two")];
  chat.show(...posts);
  expect(chat.seen()).toEqual(["hello", "hi", "…"]);
  pass(1400);
  expect(chat.seen()).toEqual(["hello", "hi", "one", "…"]);

  // The shorter list takes the revealed count back to one; otherwise "again" would stand there
  // without being typed.
  chat.show(coach("hello"));
  expect(chat.seen()).toEqual(["hello"]);
  chat.show(coach("hello"), coach("again"));
  expect(chat.seen()).toEqual(["hello", "…"]);
});

test("a transcript that was there before stands there at once", () => {
  const chat = showTranscript();
  chat.show(coach("one"), learner("two"), coach("three"));
  expect(chat.seen()).toEqual(["one", "two", "three"]);
});
