/*
 * Runs the three side chats (scenes, library and custom content) next to the coach and lets at
 * most one be active. All three hooks are called on every render, as React requires, and the
 * `active` flag tells each whether it has its turn. They speak through the one `post` they are
 * given, and leaving any of them hands the chat back to the coach.
 */
import { useQuery } from "@tanstack/react-query";
import { useState, type ReactNode } from "react";
import { useI18n } from "@/i18n/I18nProvider";
import type { MessageKey } from "@/i18n/translate";
import { customContentLibraryQuery } from "../api/customContent";
import { voiceConfigQuery } from "../api/wallet";
import type { ChatChoice, ChatInput, PostMessage } from "../chat/chatTypes";
import { useCustomContentChat } from "../content/useCustomContentChat";
import { usePracticeLibraryChat } from "../content/usePracticeLibraryChat";
import { useScenePicker } from "../scenes/useScenePicker";

type SideChat = "scenes" | "library" | "custom";

/** What a side chat shows below what has been said. */
interface SideChatView {
  choice: ChatChoice | null;
  input?: ChatInput | null;
  busy?: string | null;
  children?: ReactNode;
}

/**
 * `satisfies` demands a greeting for each side chat and still keeps the exact keys.
 */
const GREETINGS = {
  scenes: "chat.scene.greeting",
  library: "chat.library.greeting",
  custom: "chat.custom.greeting",
} satisfies Record<SideChat, MessageKey>;

/** What else one can practise, each talked over in the same chat. */
export function useSideChats(post: PostMessage, onWalletSignal: (payload: unknown) => void) {
  const { t } = useI18n();
  const [active, setActive] = useState<SideChat | null>(null);
  const { data: config } = useQuery(voiceConfigQuery());
  const { data: library } = useQuery({ ...customContentLibraryQuery(), staleTime: 60_000 });

  // Greets each time, also when the custom chat goes back to the library.
  const open = (chat: SideChat) => {
    post("system", t(GREETINGS[chat]));
    setActive(chat);
  };
  const onLeave = () => {
    setActive(null);
    post("system", t("chat.room.prompt"));
  };
  // `takeover` is split off because it is returned whichever chat is active; the rest is the
  // scenes' view. Until the configuration has arrived, the silence is null and turn detection
  // counts as off.
  const { takeover, ...scenes } = useScenePicker({
    active: active === "scenes",
    post,
    onLeave,
    onWalletSignal,
    vadEndSilenceMs: config?.vad_end_silence_ms ?? null,
    turnDetectionEnabled: config?.turn_detection_enabled === true,
  });
  const custom = useCustomContentChat({
    active: active === "custom",
    post,
    onLeave,
    onBackToList: () => open("library"),
  });
  const own = usePracticeLibraryChat({
    active: active === "library",
    post,
    onLeave,
    // Goes to the custom chat without its greeting, since the learner is going on with a project
    // he has picked.
    onOpen: ({ project_id }) => {
      custom.open(project_id);
      setActive("custom");
    },
  });

  const views: Record<SideChat, SideChatView> = { scenes, library: own, custom };
  // `hasLibrary` is false for an empty library and also while it is still loading.
  return {
    hasLibrary: Boolean(library?.length),
    begin: (chat: SideChat) => {
      // Comes before the greeting, so that a chat begun from here does not go on with a project
      // opened earlier.
      if (chat === "custom") custom.startAnew();
      open(chat);
    },
    takeover,
    /** What the active one shows; null while the coach has the word. */
    shown: active && views[active],
  };
}
