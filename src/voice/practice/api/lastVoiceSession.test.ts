// @vitest-environment jsdom
import { expect, test } from "vitest";
import { claimSession } from "@/api/sessionOwner";
import { readLastVoiceSession, saveLastVoiceSession } from "./lastVoiceSession";

test("the last conversation is found again, and a damaged record harms nothing", () => {
  saveLastVoiceSession({ kind: "tutor", profileId: "emma", path: "/tutor/emma" });
  expect(readLastVoiceSession()).toMatchObject({ profileId: "emma", path: "/tutor/emma" });

  // These records name no owner, so they are not withheld as someone else's and their content
  // alone decides.
  const read = (stored: string) => {
    localStorage.setItem("quillmere.voice.lastSession", stored);
    return readLastVoiceSession();
  };
  // In turn: broken JSON, no record at all, a list, and a record without the path that would open
  // the role again.
  expect(["{", "null", "[]", '{"kind":"tutor"}'].map(read)).toEqual([null, null, null, null]);
  expect(read('{"path":"/tutor","displayName":{}}')?.displayName).toBeUndefined();
});

test("whoever signs in next is not offered the conversation of someone else", () => {
  claimSession("first@example.com");
  // The owner is stamped while saving, so the claim has to come first.
  saveLastVoiceSession({ kind: "tutor", path: "/tutor/emma" });
  claimSession("second@example.com");
  expect(readLastVoiceSession()).toBeNull();
  // The record was withheld, not deleted.
  claimSession("first@example.com");
  expect(readLastVoiceSession()?.path).toBe("/tutor/emma");
});
