import { useI18n } from "@/i18n/I18nProvider";
import { LoadErrorNotice } from "@/ui/LoadErrorNotice";
import { Spinner } from "@/ui/Spinner";

export function DiscussionSpinner() {
  const { t } = useI18n();
  return (
    <output className="flex justify-center py-12">
      <Spinner className="size-6 text-primary" />
      <span className="sr-only">{t("common.loading")}</span>
    </output>
  );
}

export function DiscussionLoadError(props: { busy: boolean; onRetry: () => void }) {
  const { t } = useI18n();
  return <LoadErrorNotice {...props}>{t("discussion.loadFailed")}</LoadErrorNotice>;
}
