import { useEffect, useRef } from "react";
import { useNavigate } from "react-router";
import { useI18n } from "@/i18n/I18nProvider";
import { Button } from "@/ui/Button";

interface InsufficientPointsProps {
  balance: string | null;
  onDismiss: () => void;
}

/** In place of the microphone, until there are points again or the learner has thought better of it. */
export function InsufficientPoints({ balance, onDismiss }: InsufficientPointsProps) {
  const { t } = useI18n();
  const navigate = useNavigate();
  const panel = useRef<HTMLDivElement>(null);
  useEffect(() => panel.current?.focus(), []);
  const title = t("voice.insufficient.title");
  return (
    <div
      ref={panel}
      role="alert"
      aria-label={title}
      tabIndex={-1}
      className="flex animate-fade-in flex-col gap-4 rounded-2xl border border-warning/35 bg-card p-4 shadow-sm outline-none"
    >
      <div>
        <p className="text-lg font-semibold">{title}</p>
        <p className="mt-1 text-muted-foreground">
          {balance === null
            ? t("voice.insufficient.bodyUnknown")
            : t("voice.insufficient.body", { count: balance })}
        </p>
      </div>
      <div className="grid grid-cols-2 gap-3">
        <Button variant="outline" size="lg" className="px-3" onClick={onDismiss}>
          {t("voice.insufficient.dismiss")}
        </Button>
        <Button size="lg" className="px-3" onClick={() => void navigate("/upgrade")}>
          {t("voice.insufficient.upgrade")}
        </Button>
      </div>
    </div>
  );
}
