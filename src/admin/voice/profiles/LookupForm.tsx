/*
 * Renders a one-field email form and passes the trimmed address to its parent, which owns the
 * lookup and reports it back through lookingUp.
 */
import { Search } from "lucide-react";
import { useState, type FormEvent } from "react";
import { useI18n } from "@/i18n/I18nProvider";
import { say } from "@/platform/say";
import { Button } from "@/ui/Button";
import { Input } from "@/ui/Input";

interface LookupFormProps {
  /** The address that is being looked up. Another one need not wait for it. */
  lookingUp: string | null;
  onLookUp: (email: string) => void;
}

/**
 * The button is busy only while the trimmed text equals lookingUp, so typing another address frees
 * it at once. With no lookup running, null equals no string and the button stays idle.
 */
export function LookupForm({ lookingUp, onLookUp }: LookupFormProps) {
  const { t } = useI18n();
  const [typed, setTyped] = useState("");
  const lookUp = (event: FormEvent) => {
    event.preventDefault();
    // What is empty after trimming leads to the error message, so onLookUp is never called with a
    // blank address.
    const email = typed.trim();
    if (email) onLookUp(email);
    else void say("error", t("adminLearnerProfiles.emailRequired"));
  };
  return (
    <form onSubmit={lookUp} className="flex gap-2.5">
      <Input
        type="email"
        autoComplete="off"
        aria-label={t("adminLearnerProfiles.emailLabel")}
        placeholder={t("adminLearnerProfiles.emailPlaceholder")}
        value={typed}
        onChange={({ target }) => setTyped(target.value)}
      />
      <Button type="submit" busy={typed.trim() === lookingUp}>
        <Search aria-hidden />
        {t("adminLearnerProfiles.lookup")}
      </Button>
    </form>
  );
}
