/*
 * Lets the learner begin once a role is selected. The selected role and its number of lines are
 * read from the state, `canStart` decides whether the microphone button can be pressed, and the
 * press goes straight to `play.start`. An error does not replace the screen: its text appears
 * below the button, and one whose recovery is "top_up" also puts a button for points above the way
 * out.
 */
import { useI18n } from "@/i18n/I18nProvider";
import { Alert } from "@/ui/Alert";
import { MicButton } from "../shared/MicButton";
import { GetPointsButton } from "./GetPointsButton";
import { canStart, roleLabelOf, roleLineCount } from "./immersiveState";
import { RolePlayFrame, type RolePlayView } from "./RolePlayFrame";
import { sceneErrorText } from "./sceneErrors";

/** The role is chosen: one press begins. */
export function StartView({ frame, state, play }: RolePlayView) {
  const { t } = useI18n();
  // The key may be null, in which case the heading is left out and the line count is looked up
  // with an empty key.
  const { selectedRoleKey, error } = state;
  return (
    <RolePlayFrame
      {...frame}
      fills="window"
      actions={error?.recovery === "top_up" && <GetPointsButton />}
    >
      <div className="flex min-h-0 flex-1 flex-col items-center gap-8 overflow-y-auto text-center *:first:mt-auto *:last:mb-auto [@media(max-height:40rem)]:gap-2">
        <div>
          {selectedRoleKey && (
            <p className="font-title text-3xl font-semibold text-balance wrap-anywhere">
              {t("scene.report.playedAs", { role: roleLabelOf(state, selectedRoleKey) })}
            </p>
          )}
          <p className="mt-2 text-muted-foreground">
            {t("scene.immersive.roleLineCount", {
              count: roleLineCount(state, selectedRoleKey ?? ""),
            })}
          </p>
        </div>
        <MicButton disabled={!canStart(state)} onClick={play.start}>
          {t("scene.immersive.start")}
        </MicButton>
        <p className="max-w-80 text-sm text-balance text-muted-foreground">
          {t("scene.immersive.startHint")}
        </p>
        {error && (
          <Alert variant="destructive" className="text-left">
            {t(sceneErrorText(error))}
          </Alert>
        )}
      </div>
    </RolePlayFrame>
  );
}
