/*
 * Shows the account's email with its verification badge, the name, which is edited in place, and a
 * switch for who may see that name. Both edits go through profileWrite, which sends the change and
 * then has the parent read the user record again. Saved values are drawn from the user prop alone,
 * so a change appears here only once that record has been reread.
 */
import { Check, Pencil, UserRound, X } from "lucide-react";
import { useState, type ReactNode } from "react";
import { write } from "@/api/write";
import { useI18n, type Translate } from "@/i18n/I18nProvider";
import { updateMe, type AuthUser } from "@/session/authApi";
import { refusedOrUnanswered } from "@/session/noAnswerText";
import { readableMessage } from "@/session/readableMessage";
import { useAction } from "@/session/useAction";
import { Button } from "@/ui/Button";
import { Input } from "@/ui/Input";
import { Switch } from "@/ui/Switch";
import { AccountCard } from "./AccountCard";
import { EmailVerificationBadge } from "./EmailVerificationBadge";

interface ProfileProps {
  user: AuthUser;
  /** Reads the person's record again. */
  onUpdated: () => Promise<unknown>;
}

/** Read again after a failure, too: the backend may have stored what it could not confirm. */
const profileWrite = (onUpdated: ProfileProps["onUpdated"]) => ({
  ...write(updateMe),
  onSettled: onUpdated,
});

/**
 * Shared by the name and the visibility switch, so that both word a failure alike.
 */
const saveProblem = (error: Error, t: Translate) =>
  readableMessage(error, refusedOrUnanswered(error, t("account.profile.saveFailed")));

export function ProfileCard(props: ProfileProps) {
  const { t } = useI18n();
  return (
    <AccountCard title={t("account.profile.title")} icon={<UserRound />}>
      <dl className="flex flex-col gap-2 md:text-sm">
        <Row label={t("account.profile.email")}>
          <span className="min-w-0 break-all">{props.user.email}</span>
          <EmailVerificationBadge />
        </Row>
        <Row label={t("account.profile.name")}>
          <Name {...props} />
        </Row>
      </dl>
      <NameVisibility {...props} />
    </AccountCard>
  );
}

/**
 * HTML allows a div around each pair of dt and dd inside a dl, which gives every row its own grid.
 */
const Row = ({ label, children }: { label: string; children: ReactNode }) => (
  <div className="grid items-baseline gap-x-4 sm:grid-cols-[5rem_1fr]">
    <dt className="text-sm text-muted-foreground">{label}</dt>
    <dd className="flex min-w-0 flex-wrap items-center gap-x-2.5 gap-y-1">{children}</dd>
  </div>
);

function Name({ user, onUpdated }: ProfileProps) {
  const { t } = useI18n();
  // Null means the name is only being shown; a string, even an empty one, means it is being
  // edited. The check below must therefore compare with null, or clearing the field would close
  // the editor.
  const [typed, setTyped] = useState<string | null>(null);
  const save = useAction(profileWrite(onUpdated), {
    done: t("account.profile.saved"),
    failed: (error) => saveProblem(error, t),
    // Tied to the reread and not to the write, because closing the editor while the user prop
    // still holds the old name would show that name again for a moment.
    onReread: () => setTyped(null),
  });

  if (typed === null) {
    // A missing and an empty name are treated alike: both show the placeholder text, set in em,
    // and both open the editor with an empty field.
    const shown = user.full_name || t("account.profile.nameNotSet");
    return (
      <button
        type="button"
        // The name alone is what the user menu is called.
        aria-label={`${t("account.profile.name")} ${shown}`}
        className="group touch-target flex min-w-0 items-center gap-2 rounded-md text-left wrap-anywhere"
        onClick={() => setTyped(user.full_name ?? "")}
      >
        {user.full_name ? shown : <em className="text-muted-foreground">{shown}</em>}
        <Pencil
          aria-hidden
          className="size-4 shrink-0 text-muted-foreground transition-opacity group-hover:opacity-100 group-focus-visible:opacity-100 pointer-fine:opacity-0"
        />
      </button>
    );
  }
  // While a save runs, the field and the cancel button are disabled, so the typed text can be
  // neither changed nor dropped before the outcome is known. Cancelling sets typed back to null
  // and sends nothing.
  return (
    <span className="flex w-full max-w-sm items-center gap-1">
      <Input
        // oxlint-disable-next-line jsx-a11y/no-autofocus -- the press of a button asked for it
        autoFocus
        aria-label={t("account.profile.name")}
        autoComplete="name"
        disabled={save.busy}
        value={typed}
        onChange={({ target }) => setTyped(target.value)}
      />
      <Button
        once
        variant="ghost"
        size="icon"
        aria-label={t("common.save")}
        busy={save.busy}
        onClick={() => save.run({ full_name: typed })}
      >
        <Check aria-hidden />
      </Button>
      <Button
        variant="ghost"
        size="icon"
        aria-label={t("common.cancel")}
        disabled={save.busy}
        onClick={() => setTyped(null)}
      >
        <X aria-hidden />
      </Button>
    </span>
  );
}

function NameVisibility({ user, onUpdated }: ProfileProps) {
  const { t } = useI18n();
  // Any value other than "public", a missing one included, shows the switch as off with the masked
  // label.
  const isPublic = user.display_name_visibility === "public";
  // The switch is driven by the user record and not by the press. It moves once the reread brings
  // the new value, and if the change was not stored it stays where it was.
  const change = useAction(profileWrite(onUpdated), { failed: (error) => saveProblem(error, t) });
  return (
    <Switch
      className="-mb-2"
      label={t(
        isPublic
          ? "account.profile.displayNameVisibilityPublic"
          : "account.profile.displayNameVisibilityMasked",
      )}
      description={t("account.profile.displayNameVisibilityHint")}
      checked={isPublic}
      disabled={change.busy}
      onCheckedChange={(on) => change.run({ display_name_visibility: on ? "public" : "masked" })}
    />
  );
}
