/*
 * Works out which buttons the chat offers next from the loaded project content and the learner's
 * place in it. It is called anew on each render and keeps no state; a button changes something
 * when its run callback calls back into the chat argument. The branches go from states that block
 * everything, through finished material, down to an unconfirmed requirement, and the first match
 * returns. Later branches rely on the earlier ones having failed, so their order is part of the
 * logic.
 */
import type { Translate } from "@/i18n/I18nProvider";
import type { MessageKey } from "@/i18n/translate";
import type { ContentRequirement, DialogueDraft } from "../api/customContent";
import type { PostMessage } from "../chat/chatTypes";
import type { ChatOffer } from "../chat/toChoice";
import { describeRequirement } from "./describeRequirement";
import type { ProjectContent } from "./useProjectContent";

/** What the learner is doing with the project in sight. */
export interface Place {
  projectId: string;
  revising: boolean;
  /** A message that has failed, and what had been understood before it. */
  unsent: { message: string; requirement: ContentRequirement | undefined } | null;
  listening: boolean;
  dialogue: DialogueDraft | null;
  /**
   * Ids of the scenes that were unticked. Keeping the exclusions means that a scene which has just
   * arrived starts out ticked.
   */
  deselected: ReadonlySet<string>;
  /** The last step has failed for want of voice points. */
  outOfPoints: boolean;
}

export interface ContentChat {
  t: Translate;
  content: ProjectContent;
  place: Place;
  busy: boolean;
  post: PostMessage;
  move: (changes: Partial<Place>) => void;
  navigate: (path: string) => void;
  /** Each of these costs points. */
  confirm: () => void;
  writeDialogues: () => void;
  voicePassage: () => void;
  /** Puts the project aside and begins a new one. */
  abandon: () => void;
  onLeave: (() => void) | undefined;
  onBackToList: (() => void) | undefined;
}

/** What can be done next: the first that applies, from what is in sight down to an empty beginning. */
export function contentOffers(chat: ContentChat): ChatOffer[] {
  const { t, content, place, busy, post, move, navigate, onLeave, onBackToList } = chat;
  const { requirement, passage } = content;
  const { dialogue, outOfPoints } = place;

  const offer = (key: string, label: MessageKey, run: () => void): ChatOffer => ({
    key,
    label: t(label),
    run,
  });
  const lookAround = (run: () => void, key = "up"): ChatOffer => ({
    ...offer(key, "chat.lookAround", run),
    pinned: true,
  });
  const abandon = { ...offer("abandon", "chat.custom.abandon", chat.abandon), pinned: true };
  const retry = (run: () => void) => offer("retry", "chat.custom.retry", run);
  const upgrade = offer("upgrade", "chat.custom.upgrade", () => navigate("/upgrade"));
  // Without points the step itself gives way to an upgrade, with a retry that runs the same step.
  // Otherwise there is one button, marked as the expected next one.
  const generate = (run: () => void) =>
    outOfPoints
      ? [upgrade, retry(run)]
      : [{ ...offer("go", "chat.custom.generate", run), isNext: true }];
  const practise = (path: string, draftId: string, style = "") => {
    // URLSearchParams escapes the values. A draft "d" of project "p" in the immersive style gives
    // "?project=p&draft=d&style=immersive"; an empty style is left out.
    const query = new URLSearchParams({ project: place.projectId, draft: draftId });
    if (style) query.set("style", style);
    return () => navigate(`${path}?${query.toString()}`);
  };

  if (content.isLost) return [retry(content.readAgain), abandon];
  if (place.listening) return [lookAround(() => move({ listening: false }))];
  // Content can look stalled while a step is still running, so busy has to be ruled out before a
  // retry is offered.
  if (content.isStalled && !busy) {
    return [...(outOfPoints ? [upgrade] : []), retry(chat.confirm), abandon];
  }
  if (passage?.audio_url) {
    return [
      offer("follow_along", "chat.custom.followAlong", practise("/passage-practice", passage.id)),
      offer("listen", "chat.custom.listen", () => move({ listening: true })),
      lookAround(onBackToList ?? chat.abandon),
    ];
  }
  if (passage) return [...generate(chat.voicePassage), abandon];
  if (dialogue) {
    const inStyle = (style: string) => practise("/dialogue-practice", dialogue.id, style);
    // The generated text is posted again by hand, because useAnnouncements says each stage once
    // and would stay silent here.
    const putBack = () => {
      move({ dialogue: null });
      if (onBackToList) onBackToList();
      else post("system", t("chat.custom.stage.generated"));
    };
    return [
      offer("follow_along", "chat.custom.followAlong", inStyle("follow_along")),
      offer("immersive", "chat.custom.immersive", inStyle("immersive")),
      lookAround(putBack),
    ];
  }
  if (content.dialogues.length > 0) return [lookAround(onBackToList ?? chat.abandon)];
  if (content.choosing) {
    // With scenes "a" and "b", unticking both disables the button and unticking one does not. The
    // list cannot be empty here, since choosing requires a scene.
    const disabled = content.subscenes.every(({ id }) => place.deselected.has(id));
    const ways = generate(chat.writeDialogues);
    // The comparison is by identity, which works because generate returns the very upgrade object
    // made above. Upgrading stays possible with no scene ticked.
    return [...ways.map((way) => (way === upgrade ? way : { ...way, disabled })), abandon];
  }
  if (!content.locked && requirement && !busy) {
    if (place.revising) {
      // Ends the revision and repeats the summary, which useAnnouncements would not post twice for
      // one version.
      const keep = () => {
        move({ revising: false });
        post("system", describeRequirement(requirement, t));
      };
      return [offer("keep", "chat.custom.keep", keep), abandon];
    }
    const revise = () => {
      move({ revising: true });
      post("system", t("chat.custom.reviseAsk"));
    };
    return [
      { ...offer("confirm", "chat.custom.confirm", chat.confirm), isNext: true },
      offer("revise", "chat.custom.revise", revise),
      abandon,
    ];
  }
  return [onLeave ? lookAround(onLeave, "leave") : abandon];
}
