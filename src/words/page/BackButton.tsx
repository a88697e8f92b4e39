import { ArrowLeft } from "lucide-react";
import { useNavigate } from "react-router";
import { useI18n } from "@/i18n/I18nProvider";
import { Button } from "@/ui/Button";

/** In reach of the thumb, above the phone's navigation bar. */
export function BackButton() {
  const { t } = useI18n();
  const navigate = useNavigate();
  return (
    <div className="pointer-events-none fixed right-4 bottom-0 z-30 pb-safe-20 md:right-8 md:pb-8">
      <Button
        variant="outline"
        size="icon"
        aria-label={t("wordDetail.back")}
        // Opened in a tab of its own, the page has nothing to go back to.
        onClick={() => void (window.history.length > 1 ? navigate(-1) : navigate("/dictionary"))}
        className="pointer-events-auto size-12 rounded-full shadow-lg"
      >
        <ArrowLeft aria-hidden />
      </Button>
    </div>
  );
}
