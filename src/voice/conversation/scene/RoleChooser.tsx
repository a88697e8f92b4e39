/*
 * Lets the learner pick a role and read the script before the role play starts. RoleChooser holds
 * no selection itself: a press calls selectRole, and the new key returns in the state, where it
 * marks the role's button and its lines in the script. Whether the start is possible is decided by
 * canStart, not here. An error is shown right above the start button, with a way to get points
 * when that is the remedy.
 */
import { useI18n } from "@/i18n/I18nProvider";
import { Alert } from "@/ui/Alert";
import { Button } from "@/ui/Button";
import { cn } from "@/ui/cn";
import { singly } from "@/ui/doublePress";
import { SectionHead } from "@/ui/SectionHead";
import { GetPointsButton } from "./GetPointsButton";
import { canStart, roleLabel, roleLabelOf, roleLineCount } from "./immersiveState";
import { RolePlayFrame, type RolePlayView } from "./RolePlayFrame";
import { sceneErrorText } from "./sceneErrors";

/** Who the learner will be, with the whole script to read before. */
export function RoleChooser({ frame, state, play }: RolePlayView) {
  // Names of roles, titles, lines and translations are content from the preview and are shown as
  // they come; the words around them go through t.
  const { t } = useI18n();
  // The preview may be missing, and so may its lists. The headings then stand over empty sections
  // and the total reads 0, so nothing here has to wait for it.
  const { preview, selectedRoleKey, error } = state;
  // The start method is passed on without its object and so must work without "this". The role
  // buttons use aria-pressed both to tell assistive technology which one is chosen and to style
  // it, so removing the attribute would also remove the highlight.
  return (
    <RolePlayFrame
      {...frame}
      fills="always"
      actions={
        <>
          {error && <Alert variant="destructive">{t(sceneErrorText(error))}</Alert>}
          {error?.recovery === "top_up" && <GetPointsButton />}
          <Button size="lg" disabled={!canStart(state)} onClick={singly(play.start)}>
            {t("scene.immersive.start")}
          </Button>
          <p className="text-center text-xs text-balance text-muted-foreground">
            {t("scene.immersive.startHint")}
          </p>
        </>
      }
    >
      <section className="flex flex-col gap-3">
        <SectionHead
          title={t("scene.immersive.chooseRole")}
          description={t("scene.immersive.chooseRoleHint")}
        />
        <div className="grid gap-2.5 sm:grid-cols-2">
          {preview?.roles?.map((role) => (
            <button
              key={role.role_key}
              type="button"
              aria-pressed={role.role_key === selectedRoleKey}
              onClick={() => play.selectRole(role.role_key)}
              className="flex min-h-14 items-center justify-between gap-3 rounded-xl border border-input bg-card px-4 py-2.5 text-left shadow-xs hover:border-muted-foreground/50 aria-pressed:border-primary aria-pressed:bg-secondary aria-pressed:ring-1 aria-pressed:ring-primary"
            >
              <span className="min-w-0 font-medium wrap-anywhere">{roleLabel(role)}</span>
              <span className="text-sm whitespace-nowrap text-muted-foreground">
                {t("scene.immersive.roleLineCount", { count: roleLineCount(state, role.role_key) })}
              </span>
            </button>
          ))}
        </div>
      </section>
      <section className="flex flex-col gap-3 rounded-2xl border border-border bg-card p-4 shadow-sm md:p-5">
        <SectionHead
          title={t("scene.immersive.scriptTitle")}
          description={t("scene.immersive.scriptHint")}
          actions={
            <span className="pt-1 text-sm whitespace-nowrap text-muted-foreground">
              {t("scene.immersive.totalTurns", { count: preview?.total_turns ?? 0 })}
            </span>
          }
        />
        {preview?.dialogues?.map(({ dialogue_id, title_zh, turns }, index) => (
          <div key={dialogue_id ?? index}>
            {title_zh && <h3 className="mb-2 text-sm font-medium">{title_zh}</h3>}
            <ol className="flex flex-col gap-1">
              {turns?.map(({ speaker_role, text, translation_cn }, place) => {
                // Worked out on each render, so choosing another role moves the highlight through
                // the script at once. Own lines are headed "your line" in place of the role's
                // name. For example, with "guest" selected, a line of "guest" is highlighted and
                // one of "host" keeps its label.
                const isOwn = speaker_role === selectedRoleKey;
                // The position can serve as key, because the lines are shown in script order and
                // the rows keep no state that could end up at another line.
                return (
                  <li
                    key={place}
                    className={cn("-mx-2 rounded-lg px-2 py-2", isOwn && "bg-secondary")}
                  >
                    <p className={cn("text-xs", isOwn ? "text-primary" : "text-muted-foreground")}>
                      {isOwn ? t("scene.immersive.yourLine") : roleLabelOf(state, speaker_role)}
                    </p>
                    <p className="font-word text-lg/7">{text}</p>
                    {translation_cn && (
                      <p className="text-sm text-muted-foreground">{translation_cn}</p>
                    )}
                  </li>
                );
              })}
            </ol>
          </div>
        ))}
      </section>
    </RolePlayFrame>
  );
}
