import { useEffect, useRef } from "react";
import { useI18n } from "@/i18n/I18nProvider";
import { Button } from "@/ui/Button";
import { IMPATIENT_PRESS_MS, singly } from "@/ui/doublePress";

/** Enter presses it as well, while nothing inside of its sheet has the focus. */
export function NextWordButton({ onPress }: { onPress: () => void }) {
  const { t } = useI18n();
  const button = useRef<HTMLButtonElement>(null);

  useEffect(() => {
    const pressByKey = ({ key, repeat, target }: KeyboardEvent) => {
      const sheet = button.current?.closest("[role=dialog]");
      if (key === "Enter" && !repeat && target === sheet) button.current?.click();
    };
    window.addEventListener("keydown", pressByKey);
    return () => window.removeEventListener("keydown", pressByKey);
  }, []);

  return (
    <Button
      ref={button}
      size="lg"
      aria-keyshortcuts="Enter"
      className="relative w-full"
      onClick={singly(onPress, IMPATIENT_PRESS_MS)}
    >
      {t("review.detail.nextWord")}
      <kbd
        aria-hidden
        className="absolute right-4 hidden font-sans text-xs font-normal opacity-80 pointer-fine:block"
      >
        Enter
      </kbd>
    </Button>
  );
}
