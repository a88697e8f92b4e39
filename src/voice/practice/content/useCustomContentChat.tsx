/*
 * Drives the making of a learner's own practice material as a chat, from a typed wish through a
 * confirmed requirement to dialogues or a voiced passage. Backend data comes from
 * useProjectContent and the learner's position is kept in place; the buttons, composer and stage
 * view are derived from these two on each render. A press either changes place or runs a step from
 * useContentSteps, and useAnnouncements posts about new content once it arrives. Opening another
 * project goes through goTo, which resets place and announcements together.
 */
import { useState } from "react";
import { useNavigate } from "react-router";
import { useI18n } from "@/i18n/I18nProvider";
import type { MessageKey } from "@/i18n/translate";
import { useMediaQuery } from "@/platform/useMediaQuery";
import { draftTitle, type DialogueDraft } from "../api/customContent";
import type { ContentStep } from "../api/customContentSteps";
import type { ChatInput, PostMessage } from "../chat/chatTypes";
import { toChoice } from "../chat/toChoice";
import { withChoiceEcho } from "../chat/withChoiceEcho";
import { contentOffers, type Place } from "./contentOffers";
import { DialogueDraftList } from "./DialogueDraftList";
import { PassageDraftCard } from "./PassageDraftCard";
import { PassageListening } from "./PassageListening";
import { SubsceneChecklist } from "./SubsceneChecklist";
import { useAnnouncements } from "./useAnnouncements";
import { useContentSteps } from "./useContentSteps";
import { useProjectContent } from "./useProjectContent";

const BUSY_TEXTS: Record<ContentStep, MessageKey> = {
  plan: "chat.custom.busy.understanding",
  confirm: "chat.custom.busy.confirming",
  write: "chat.custom.busy.generating",
  voice: "chat.custom.busy.voicing",
};

const placeIn = (projectId: string): Place => ({
  projectId,
  revising: false,
  unsent: null,
  listening: false,
  dialogue: null,
  deselected: new Set(),
  outOfPoints: false,
});

interface CustomContentChatHost {
  post: PostMessage;
  initialProjectId?: string;
  /** False while the host shows something else: nothing is asked of the backend then. */
  active?: boolean;
  onLeave?: () => void;
  onBackToList?: () => void;
}

/** The way from a wish to practice material of one's own, for a chat that shows what this returns. */
export function useCustomContentChat({
  post,
  initialProjectId = "",
  active = true,
  onLeave,
  onBackToList,
}: CustomContentChatHost) {
  const { t } = useI18n();
  const navigate = useNavigate();
  const hasKeyboard = useMediaQuery("(hover: hover) and (pointer: fine)");
  // The initial id counts on the first render alone. A host that wants another project later calls
  // open or startAnew.
  const [place, setPlace] = useState(() => placeIn(initialProjectId));
  const { projectId, revising, unsent, listening, dialogue, deselected } = place;
  // Merges into the latest state, so several moves within one handler add up and do not overwrite
  // each other.
  const move = (changes: Partial<Place>) => setPlace((now) => ({ ...now, ...changes }));

  const content = useProjectContent(projectId, active);
  const { requirement, subscenes, dialogues, passage } = content;
  const forgetAnnouncements = useAnnouncements(content, post);
  const steps = useContentSteps({
    post,
    // Uses move and not goTo, so what has been announced and the rest of place are kept.
    onCreated: (id) => move({ projectId: id }),
    // The requirement of that moment is stored with the message. Once a different one has arrived,
    // input no longer gives the message back.
    onUnsent: (message) => move({ unsent: { message, requirement } }),
    onFailed: (outOfPoints) => move({ outOfPoints }),
  });
  // A first message has no project id yet, and content.step is undefined without one, so planning
  // is asked directly.
  const step = steps.planning.busy ? "plan" : content.step;
  const busyKey = step ? BUSY_TEXTS[step] : content.isLoading && "chat.custom.busy.loading";

  const goTo = (id: string, isFromLibrary: boolean) => {
    forgetAnnouncements(isFromLibrary);
    setPlace(placeIn(id));
  };
  // Clears the lack of points before a paid step starts, so that the upgrade offer goes away
  // unless this attempt fails for the same reason.
  const begin = (step: () => void) => () => {
    move({ outOfPoints: false });
    step();
  };

  const choice = toChoice(
    contentOffers({
      t,
      content,
      place,
      busy: Boolean(busyKey),
      post,
      move,
      navigate: (path) => void navigate(path),
      confirm: begin(() => steps.confirmation.run({ projectId, requirement })),
      writeDialogues: begin(() => {
        // Every scene is sent with a flag, the unticked ones as false, and not just the chosen
        // ones.
        const selection = subscenes.map(({ id }) => ({ id, selected: !deselected.has(id) }));
        steps.writing.run({ projectId, subscenes: selection });
      }),
      voicePassage: begin(() => passage && steps.voicing.run({ projectId, draftId: passage.id })),
      abandon: () => {
        goTo("", false);
        post("system", t("chat.custom.greeting"));
      },
      onLeave,
      onBackToList,
    }),
  );

  const prompt = content.isLost ? t("challengeResult.loadFailed") : undefined;

  const input: ChatInput = {
    placeholder: t(
      revising ? "chat.custom.composer.revisePlaceholder" : "chat.custom.composer.placeholder",
    ),
    hint: hasKeyboard ? t("chat.custom.composer.hint") : undefined,
    pending: step === "plan",
    // Where only the answer was lost, it has been understood all the same.
    unsent: unsent?.requirement === requirement ? unsent?.message : undefined,
    // Sending ends a revision and drops the earlier failed message. With an empty projectId the
    // message is the first of a new project.
    onSubmit: (message) => {
      move({ revising: false, unsent: null });
      post("user", message);
      steps.planning.run({ projectId, message });
    },
  };
  // Words are taken for a first wish or for a revision. While a requirement waits for its answer
  // the buttons take over, and a locked project takes none.
  const takesWords = !content.locked && (!requirement || revising);

  // Set.delete tells whether the id was there, so one call both tests and unticks. The set is
  // copied because place must not be changed in place.
  const toggle = (id: string) => {
    const others = new Set(deselected);
    if (!others.delete(id)) others.add(id);
    move({ deselected: others });
  };
  const choose = (draft: DialogueDraft) => {
    const title = draftTitle(draft);
    move({ dialogue: draft });
    post("user", title);
    post("system", t("chat.custom.howToPractise", { title }));
  };
  // Picks what is shown beside the messages. A voiced passage appears while listening, an unvoiced
  // one as a card, and the dialogue list until one is chosen. The checklist is hidden while
  // anything is busy, so the selection cannot change under a running step.
  const stageView = () => {
    if (passage?.audio_url) return listening && <PassageListening draft={passage} />;
    if (passage) return !listening && <PassageDraftCard draft={passage} />;
    if (dialogues.length > 0) {
      return !dialogue && <DialogueDraftList drafts={dialogues} onPractise={choose} />;
    }
    if (!content.choosing || busyKey) return null;
    const selected = new Set(subscenes.map(({ id }) => id).filter((id) => !deselected.has(id)));
    return <SubsceneChecklist subscenes={subscenes} selected={selected} onToggle={toggle} />;
  };

  return {
    /** Empty until the first message has begun one. */
    projectId,
    busy: busyKey ? t(busyKey) : null,
    choice: withChoiceEcho({ ...choice, prompt }, post),
    input: takesWords && (steps.planning.busy || content.isKnown) ? input : null,
    children: stageView() || null,
    /** Shows a project that was chosen from the library. */
    open: (id: string) => goTo(id, true),
    /** For a host that stays while its learners come back for something new. */
    startAnew: () => goTo("", false),
  };
}
