import { lazyPart } from "@/ui/lazyPart";

/** Plays a dialogue with the learner in one of its roles. */
export const ImmersiveDialoguePlayer = lazyPart(
  async () =>
    (await import("../../conversation/scene/ImmersiveDialoguePlayer")).ImmersiveDialoguePlayer,
);
