import { ArrowLeft } from "lucide-react";
import type { ComponentProps, ReactNode } from "react";
import { useI18n } from "@/i18n/I18nProvider";
import { Badge } from "@/ui/Badge";
import { BottomBar } from "@/ui/BottomBar";
import { Button } from "@/ui/Button";
import type { singly } from "@/ui/doublePress";
import { Page } from "@/ui/Page";
import type { RolePlay, RolePlayState } from "./createRolePlay";

/** The same on every screen of a role-play. */
export interface FrameProps {
  title: string;
  isPreview: boolean;
  /** Below the screen's own content. */
  diagnostics: ReactNode;
  onExit: ReturnType<typeof singly>;
  /** In place of all buttons at the foot of the window: whether to leave indeed. */
  exitPrompt: ReactNode;
}

export interface RolePlayView {
  frame: FrameProps;
  state: RolePlayState;
  play: RolePlay;
}

interface RolePlayFrameProps extends FrameProps, Pick<ComponentProps<typeof Page>, "fills"> {
  /** At the end of the title's row. */
  aside?: ReactNode;
  /** Above the way out. */
  actions?: ReactNode;
  /** In place of both. */
  foot?: ReactNode;
  children: ReactNode;
}

export function RolePlayFrame(props: RolePlayFrameProps) {
  const {
    fills,
    title,
    aside,
    isPreview,
    diagnostics,
    onExit,
    actions,
    foot,
    exitPrompt,
    children,
  } = props;
  const { t } = useI18n();
  return (
    <Page width="task" fills={fills}>
      <header className="flex min-h-11 items-center gap-2">
        <Button variant="ghost" size="icon" className="-mr-1 -ml-2.5" onClick={onExit}>
          <ArrowLeft aria-label={t("scene.immersive.exit")} />
        </Button>
        <h1 className="min-w-0 flex-1 truncate font-title text-xl font-semibold">{title}</h1>
        {isPreview && (
          <Badge title={t("scene.immersive.devBadgeHint")}>{t("scene.immersive.devBadge")}</Badge>
        )}
        {aside}
      </header>
      {children}
      {diagnostics}
      <BottomBar className="flex flex-col gap-2">
        {exitPrompt ?? foot ?? (
          <>
            {actions}
            <Button variant="ghost" className="w-full" onClick={onExit}>
              {t("scene.immersive.exit")}
            </Button>
          </>
        )}
      </BottomBar>
    </Page>
  );
}
