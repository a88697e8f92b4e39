import { useI18n } from "@/i18n/I18nProvider";
import { StatusCard } from "@/ui/StatusCard";

export default function UnauthorizedPage() {
  const { t } = useI18n();
  return (
    <StatusCard alone tone="warning" title={t("unauthorized.title")}>
      <p>{t("unauthorized.description")}</p>
      <div className="mt-6 rounded-xl bg-muted p-4 text-left text-sm">
        <p>{t("unauthorized.helpIntro")}</p>
        <ul className="mt-2 list-disc space-y-1 pl-5">
          <li>{t("unauthorized.helpItem1")}</li>
          <li>{t("unauthorized.helpItem2")}</li>
          <li>{t("unauthorized.helpItem3")}</li>
        </ul>
      </div>
    </StatusCard>
  );
}
