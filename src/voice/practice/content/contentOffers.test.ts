/*
 * Checks which buttons the content chat offers in each situation. `offered` lays a few changes
 * over a neutral project and place, and turns the resulting choices into one string of keys, so
 * that their order is tested along with their presence.
 */
import { expect, test } from "vitest";
import { contentOffers, type ContentChat, type Place } from "./contentOffers";
import type { ProjectContent } from "./useProjectContent";

const place: Place = {
  projectId: "p",
  revising: false,
  unsent: null,
  listening: false,
  dialogue: null,
  deselected: new Set(),
  outOfPoints: false,
};
const content: ProjectContent = {
  status: "",
  requirement: undefined,
  subscenes: [],
  dialogues: [],
  passage: undefined,
  locked: false,
  choosing: false,
  isLoading: false,
  isKnown: true,
  isLost: false,
  isStalled: false,
  step: undefined,
  readAgain: () => undefined,
};
const nothing = () => undefined;

/**
 * `more` is spread last and therefore wins, even with undefined: `{ onLeave: undefined }` really
 * takes the way out away.
 */
function offered(now: Partial<ProjectContent>, here: Partial<Place> = {}, more = {}): string {
  const chat: ContentChat = {
    t: (key) => key,
    content: { ...content, ...now },
    place: { ...place, ...here },
    busy: false,
    post: nothing,
    move: nothing,
    navigate: nothing,
    confirm: nothing,
    writeDialogues: nothing,
    voicePassage: nothing,
    abandon: nothing,
    onLeave: nothing,
    onBackToList: undefined,
    ...more,
  };
  // A choice that is shown but cannot be pressed stands in brackets, as in "(go)".
  return contentOffers(chat)
    .map(({ key, disabled }) => (disabled ? `(${key})` : key))
    .join(" ");
}

const requirement = { id: "r" };
/**
 * The empty `audio_url` marks a passage that has its text but no sound yet. With this, "go" is
 * offered; with a real address, listening and reading along.
 */
const written = { locked: true, passage: { id: "a", audio_url: "" } };
const voiced = { locked: true, passage: { id: "a", audio_url: "/a.wav" } };
const dialogues = { locked: true, requirement, dialogues: [{ id: "d" }] };
const scenes = { locked: true, choosing: true, subscenes: [{ id: "s" }] };
const poor = { outOfPoints: true };

test("what is in sight decides what can be done next", () => {
  expect(offered({})).toBe("leave");
  expect(offered({}, {}, { onLeave: undefined })).toBe("abandon");
  expect(offered({ requirement })).toBe("confirm revise abandon");
  expect(offered({ requirement }, { revising: true })).toBe("keep abandon");
  // While something is under way, the requirement can be neither confirmed nor revised nor
  // abandoned.
  expect(offered({ requirement }, {}, { busy: true })).toBe("leave");
  expect(offered(scenes)).toBe("go abandon");
  // `new Set("s")` takes the string letter by letter, which gives the id "s" only because it has
  // one letter. With the sole scene deselected, "go" stays in sight but cannot be pressed.
  expect(offered(scenes, { deselected: new Set("s") })).toBe("(go) abandon");
  // Being out of points puts "upgrade" first and turns "go" into "retry", which still needs a
  // chosen scene.
  expect(offered(scenes, { deselected: new Set("s"), ...poor })).toBe("upgrade (retry) abandon");
  // Once there is something to practise, "up" takes the place of "abandon".
  expect(offered(dialogues)).toBe("up");
  expect(offered(dialogues, { dialogue: { id: "d" } })).toBe("follow_along immersive up");
  expect(offered(written)).toBe("go abandon");
  expect(offered(written, poor)).toBe("upgrade retry abandon");
  expect(offered(voiced)).toBe("follow_along listen up");
  // During listening the ways to practise are withdrawn, and only the step back remains.
  expect(offered(voiced, { listening: true })).toBe("up");
  expect(offered({ locked: true, isStalled: true })).toBe("retry abandon");
  expect(offered({ locked: true, isStalled: true }, poor)).toBe("upgrade retry abandon");
  expect(offered({ isLost: true })).toBe("retry abandon");
});
