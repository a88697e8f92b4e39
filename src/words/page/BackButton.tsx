import { ArrowLeft } from "lucide-react";
import { useNavigate } from "react-router";
import { useI18n } from "@/i18n/I18nProvider";
import { Button } from "@/ui/Button";

/** In reach of the thumb, above all that lies at the window's foot. */
export function BackButton() {
  const { t } = useI18n();
  const navigate = useNavigate();
  return (
    // On phones the page's last lines can be scrolled clear of the button.
    <div className="max-md:h-10">
      <Button
        variant="outline"
        size="icon"
        aria-label={t("wordDetail.back")}
        // Opened in a tab of its own, the page has nothing to go back to.
        onClick={() => void (window.history.length > 1 ? navigate(-1) : navigate("/dictionary"))}
        className="fixed right-4 bottom-[calc(var(--foot)+1.5rem)] z-30 size-12 rounded-full shadow-lg md:right-8 md:bottom-[calc(var(--foot)+2rem)]"
      >
        <ArrowLeft aria-hidden />
      </Button>
    </div>
  );
}
