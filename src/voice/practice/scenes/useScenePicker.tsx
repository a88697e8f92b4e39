import { useQuery } from "@tanstack/react-query";
import { useState, type ReactNode } from "react";
import { useI18n } from "@/i18n/I18nProvider";
import { scenePacksQuery, situationPreviewQuery } from "../api/scenes";
import type { ChatChoice, PostMessage } from "../chat/chatTypes";
import { toChoice } from "../chat/toChoice";
import { withChoiceEcho } from "../chat/withChoiceEcho";
import { ImmersiveDialoguePlayer } from "./immersivePlayer";
import { SceneFollowAlong } from "./SceneFollowAlong";
import { sceneOffers, sceneTitle, type ChosenScene } from "./sceneOffers";

interface ScenePicker {
  active: boolean;
  post: PostMessage;
  onLeave: () => void;
  onWalletSignal: (payload: unknown) => void;
  vadEndSilenceMs: number | null;
  turnDetectionEnabled: boolean;
}

/** The way to a scene, question by question; then its player, which takes the whole screen. */
export function useScenePicker(picker: ScenePicker): {
  choice: ChatChoice | null;
  takeover: ReactNode;
} {
  const { active, post, onLeave, ...settings } = picker;
  const { t, locale } = useI18n();
  const [scene, setScene] = useState<ChosenScene>({});
  const { pack, situation, style, roleKey, isStarted } = scene;
  const packs = useQuery({ ...scenePacksQuery(), enabled: active });
  const preview = useQuery({
    ...situationPreviewQuery(pack?.id ?? "", situation?.id ?? ""),
    enabled: active && style === "immersive",
  });

  if (!active) return { choice: null, takeover: null };

  if (pack && situation) {
    const player = {
      packId: pack.id,
      situationId: situation.id,
      onExit: () => {
        setScene({ pack, situation });
        // Lines have been heard and scored.
        settings.onWalletSignal({ wallet_refresh_required: true });
      },
    };
    if (style === "follow_along") {
      const takeover = <SceneFollowAlong title={sceneTitle(situation, locale)} {...player} />;
      return { choice: null, takeover };
    }
    if (roleKey && isStarted) {
      const takeover = (
        <ImmersiveDialoguePlayer initialRoleKey={roleKey} {...settings} {...player} />
      );
      return { choice: null, takeover };
    }
  }

  const awaited = !pack ? packs : style === "immersive" ? preview : null;
  const waitingText = awaited?.isPending ? t("chat.scene.loading") : undefined;
  const prompt = awaited?.error ? t("voice.loadFailed") : waitingText;
  const offers = sceneOffers({
    t,
    locale,
    scene,
    packs: packs.data ?? [],
    roles: preview.data?.roles ?? [],
    choose: setScene,
    ask: (question) => post("system", question),
    onLeave,
  });
  if (awaited?.error) {
    offers.unshift({
      key: "retry",
      label: t("chat.custom.retry"),
      run: () => void awaited.refetch(),
    });
  }
  return { choice: withChoiceEcho({ ...toChoice(offers), prompt }, post), takeover: null };
}
