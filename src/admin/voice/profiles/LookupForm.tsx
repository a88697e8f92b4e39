import { Search } from "lucide-react";
import { useState, type FormEvent } from "react";
import { useI18n } from "@/i18n/I18nProvider";
import { say } from "@/platform/say";
import { Button } from "@/ui/Button";
import { Input } from "@/ui/Input";

interface LookupFormProps {
  busy: boolean;
  onLookUp: (email: string) => void;
}

export function LookupForm({ busy, onLookUp }: LookupFormProps) {
  const { t } = useI18n();
  const [typed, setTyped] = useState("");
  const lookUp = (event: FormEvent) => {
    event.preventDefault();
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
      <Button type="submit" busy={busy}>
        <Search aria-hidden />
        {t("adminLearnerProfiles.lookup")}
      </Button>
    </form>
  );
}
