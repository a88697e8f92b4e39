/*
 * Builds the menu of practice sources from two kinds of entry. The recent words and sentences go
 * to the coach, which loads a queue; the others begin a side chat.
 */
import { useI18n } from "@/i18n/I18nProvider";
import { ChatOptionMenu } from "../chat/ChatOptionMenu";
import type { PostMessage } from "../chat/chatTypes";
import { toChoice } from "../chat/toChoice";
import type { Coach } from "./createCoach";
import type { useSideChats } from "./useSideChats";

interface SourceMenuProps {
  coach: Coach;
  sides: ReturnType<typeof useSideChats>;
  post: PostMessage;
}

/** What there is to practise. */
export function SourceMenu({ coach, sides, post }: SourceMenuProps) {
  const { t } = useI18n();
  const queue = (source: "recent_words" | "recent_sentences") => ({
    key: source,
    label: t(`voice.source.${source}`),
    run: () => void coach.chooseSource(source),
  });
  // The learner's choice is posted before the side chat begins, so that it stands above whatever
  // follows. The library is offered only when `hasLibrary` says so.
  const side = (key: Parameters<typeof sides.begin>[0], label: string) => ({
    key,
    label,
    run: () => {
      post("user", label);
      sides.begin(key);
    },
  });
  return (
    <ChatOptionMenu
      {...toChoice([
        queue("recent_words"),
        queue("recent_sentences"),
        side("scenes", t("voice.source.scene_dialogue")),
        ...(sides.hasLibrary ? [side("library", t("voice.source.myContent"))] : []),
        side("custom", t("voice.source.custom")),
      ])}
    />
  );
}
