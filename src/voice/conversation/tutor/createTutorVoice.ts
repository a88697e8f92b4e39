import { withDeadline } from "@/api/deadline";
import { newRequestId } from "@/platform/ids";
import type { Store } from "@/platform/store";
import type { SpokenLine } from "./spokenLine";
import type { Ears, IsWanted, TutorDependencies } from "./tutorDependencies";
import type { TutorState } from "./tutorState";

interface Line {
  turnIndex: number;
  text: string;
  /** How long its sound is waited for. */
  deadlineMs: number;
}

/** What the tutor says aloud, and how it comes into the transcript. */
export function createTutorVoice(
  store: Store<TutorState>,
  { fetchSound, createLine, isPageHidden }: TutorDependencies,
) {
  let line: SpokenLine | null = null;
  /** Shows all of the text that is being said. */
  let showAll: (() => void) | null = null;

  const post = (role: "user" | "system", text: string): string => {
    const id = `msg_${newRequestId()}`;
    const state = store.get();
    store.set({ ...state, transcript: [...state.transcript, { id, role, text }] });
    return id;
  };
  const rewrite = (id: string, text: string) => {
    const state = store.get();
    const transcript = state.transcript.map((message) =>
      message.id === id ? { ...message, text } : message,
    );
    store.set({ ...state, transcript });
  };

  function endLine(): void {
    line?.release();
    line = null;
    showAll = null;
  }

  /** Whoever leaves in the middle of an answer finds all of it when he comes back. */
  function silence(): void {
    showAll?.();
    endLine();
  }

  /**
   * The words appear as they are heard. A line that the learner talks over ends there; one that
   * cannot be heard is shown whole, and fails.
   */
  async function speak(isWanted: IsWanted, ears: Ears, spoken: Line): Promise<void> {
    const { turnIndex, text, deadlineMs } = spoken;
    // The page may have been hidden while the greeting was fetched.
    const isHeard = () => isWanted() && !isPageHidden();
    let messageId: string | null = null;
    let isCutOff = false;
    const showText = () => {
      if (messageId) rewrite(messageId, text);
      else if (text) post("system", text);
    };
    showAll = showText;
    try {
      const { runToken } = store.get();
      const sound = await withDeadline(fetchSound(runToken ?? "", turnIndex), deadlineMs);
      if (!isHeard()) return;
      const opened = createLine(sound);
      line = opened;
      await opened.play();
      if (!isHeard()) return;
      store.set({ ...store.get(), phase: "playing_reply" });
      void ears.watch(() => opened.fadeOut());
      if (text) {
        const id = post("system", "");
        messageId = id;
        opened.revealText(text, (heard) => rewrite(id, heard));
      }
      const end = await opened.end;
      if (end === "error") throw new Error("tutor reply playback failed");
      isCutOff = end === "paused";
    } finally {
      if (isWanted()) {
        ears.endWatch();
        endLine();
        if (!isCutOff) showText();
      }
    }
  }

  return { post, speak, silence };
}
