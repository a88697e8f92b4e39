/*
 * Shows the start page of voice practice: a way back to the last conversation, a card that leads
 * to `/voice/practice`, and cards for the personas. The roles come from one query and are grouped
 * by persona while rendering. A persona with several roles opens a dialog to choose from, and one
 * with a single role is opened at once; both ways end in `open`, which closes the dialog and
 * navigates. While the roles load or after they have failed to, the other parts of the page stay
 * in place.
 */
import { useQuery } from "@tanstack/react-query";
import { AudioLines, History, Play } from "lucide-react";
import { useEffect, useState } from "react";
import { Link, useNavigate } from "react-router";
import { useI18n } from "@/i18n/I18nProvider";
import { Button } from "@/ui/Button";
import { Card } from "@/ui/Card";
import { FailedLoads } from "@/ui/Loaded";
import { Page } from "@/ui/Page";
import { Skeleton } from "@/ui/Skeleton";
import { readLastVoiceSession } from "../api/lastVoiceSession";
import { practiceRolesQuery, type PracticeRole } from "../api/roles";
import { LauncherCard } from "./LauncherCard";
import { ModePickerDialog } from "./ModePickerDialog";
import { PersonaCard, RoleCard } from "./PersonaCards";
import { groupRolesByPersona, type PersonaGroup } from "./personaGroups";
import { rolePath } from "./voiceModes";

/** The last conversation, as it was when the page opened. */
function ContinueBanner() {
  const { t } = useI18n();
  // Handed over uncalled, so that React reads the session for the first render only and later
  // renders keep that answer.
  const [session] = useState(readLastVoiceSession);
  if (!session) return null;
  return (
    <Card className="flex-row items-center gap-3 px-4 py-4 md:px-5 md:py-4">
      <div className="min-w-0 flex-1">
        <p className="text-sm text-muted-foreground">{t("voice.launcher.continueLast.label")}</p>
        <p className="truncate font-semibold">
          {session.displayName || t("voice.launcher.continueLast.fallbackName")}
        </p>
      </div>
      <Button asChild>
        <Link to={session.path}>
          <Play aria-hidden />
          {t("voice.launcher.continueLast.cta")}
        </Link>
      </Button>
    </Card>
  );
}

/** Keeps the room of the cards to come. */
function WaitingRoles() {
  const { t } = useI18n();
  // A fragment, so that the placeholders become cells of the page's grid just as the cards will.
  return (
    <>
      <output className="sr-only">{t("voice.launcher.loadingRoles")}</output>
      {[1, 2, 3].map((place) => (
        <Skeleton key={place} className="h-28 rounded-2xl" />
      ))}
    </>
  );
}

export default function VoiceLauncherPage() {
  const { t } = useI18n();
  const navigate = useNavigate();
  const roles = useQuery(practiceRolesQuery());
  // Null until a persona's card is first pressed. Closing only turns `open` to false and keeps the
  // group, so the dialog stays mounted with its content.
  const [picker, setPicker] = useState<{ open: boolean; group: PersonaGroup } | null>(null);
  const { error } = roles;

  useEffect(() => {
    if (error) console.warn("[voice-launcher] failed to load role profiles", error.message);
  }, [error]);

  // Null stays null, so `open` may call this for a role card as well, where no dialog was ever
  // shown.
  const close = () => setPicker((current) => current && { ...current, open: false });
  const open = (role: PracticeRole) => {
    close();
    const path = rolePath(role);
    // A role in mode "speaking_training" with the id "a b" leads to "/tutor/a%20b". For a mode
    // without a route the path is null, and the page stays where it is.
    if (path) void navigate(path);
  };

  // `isPending` ends with a failure, too. Without data the list is then empty, so the placeholders
  // give way to no cards at all and `FailedLoads` gets the failed query.
  return (
    <Page
      width="wide"
      title={t("voice.launcher.title")}
      actions={
        <Button asChild variant="outline">
          <Link to="/voice/history">
            <History aria-hidden />
            {t("voice.history.title")}
          </Link>
        </Button>
      }
    >
      <div className="space-y-4">
        <ContinueBanner />
        <div className="grid gap-3 md:grid-cols-2 md:gap-4">
          <LauncherCard
            picture={
              <span
                aria-hidden
                className="flex size-14 shrink-0 items-center justify-center rounded-2xl bg-primary text-primary-foreground"
              >
                <AudioLines className="size-6" />
              </span>
            }
            title={t("voice.launcher.practiceCard.title")}
            text={t("voice.launcher.practiceCard.description")}
            onOpen={() => void navigate("/voice/practice")}
          />
          {roles.isPending ? (
            <WaitingRoles />
          ) : (
            groupRolesByPersona(roles.data ?? []).map((group) =>
              group.members.length > 1 ? (
                <PersonaCard
                  key={group.key}
                  group={group}
                  onOpen={() => setPicker({ open: true, group })}
                />
              ) : (
                <RoleCard key={group.key} role={group.front} onOpen={() => open(group.front)} />
              ),
            )
          )}
        </div>
        <FailedLoads queries={[roles]} />
      </div>
      {picker && <ModePickerDialog {...picker} onChoose={open} onClose={close} />}
    </Page>
  );
}
