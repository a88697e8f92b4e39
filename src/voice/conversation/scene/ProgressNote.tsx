import { useI18n } from "@/i18n/I18nProvider";
import { type ImmersivePlayerState, progressOf } from "./immersiveState";

/** Which line it is, once the script is there. */
export function ProgressNote({ state }: { state: ImmersivePlayerState }) {
  const { t } = useI18n();
  const progress = progressOf(state);
  return (
    <span className="min-w-12 text-right text-sm text-muted-foreground tabular-nums">
      {progress.total > 0 && t("scene.immersive.progress", progress)}
    </span>
  );
}
