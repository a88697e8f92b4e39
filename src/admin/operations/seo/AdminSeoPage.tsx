import { useQuery } from "@tanstack/react-query";
import type { FormEvent } from "react";
import { errorFirst } from "@/admin/kit/errorText";
import { formatBrowserTime } from "@/admin/kit/times";
import { useI18n } from "@/i18n/I18nProvider";
import { say } from "@/platform/say";
import { useAction } from "@/session/useAction";
import { adminSeoSettingsQuery, seoSettingsWrite } from "@/site/api/adminSeoSettings";
import type { SeoSettings } from "@/site/api/seoDefaults";
import { Alert } from "@/ui/Alert";
import { Button } from "@/ui/Button";
import { Card, CardContent } from "@/ui/Card";
import { Loaded } from "@/ui/Loaded";
import { Page } from "@/ui/Page";
import { SectionHead } from "@/ui/SectionHead";
import { useDraft } from "@/ui/useDraft";
import { SearchPreview } from "./SearchPreview";
import { SeoFields } from "./SeoFields";

const FORM_ID = "seo-settings";

export default function AdminSeoPage() {
  const { t } = useI18n();
  return (
    <Loaded query={useQuery(adminSeoSettingsQuery())} failed={t("admin.seo.readFailed")}>
      {(settings) => <SeoForm settings={settings} />}
    </Loaded>
  );
}

function SeoForm({ settings }: { settings: SeoSettings }) {
  const { t } = useI18n();
  const draft = useDraft(settings);
  const { value } = draft;
  const save = useAction(seoSettingsWrite, {
    done: t("admin.seo.saved"),
    failed: errorFirst(t("admin.seo.saveFailed")),
    onDone: (saved) => {
      draft.markSaved(saved);
      void say("info", t("admin.seo.recrawlNotice"));
    },
  });
  const cannotStore = value.storage_available === false;

  const submit = (event: FormEvent) => {
    event.preventDefault();
    save.run(draft.changed);
  };
  return (
    <Page
      width="wide"
      title={t("admin.seo.title")}
      description={t("admin.seo.subtitle")}
      actions={
        <>
          <Button variant="outline" disabled={save.busy} onClick={draft.reset}>
            {t("admin.seo.restore")}
          </Button>
          <Button type="submit" form={FORM_ID} busy={save.busy} disabled={cannotStore}>
            {t("admin.seo.save")}
          </Button>
        </>
      }
    >
      <div className="space-y-5">
        {cannotStore && <Alert variant="warning">{t("admin.seo.notMigrated")}</Alert>}
        <Card>
          <CardContent>
            <SectionHead
              title={t("admin.seo.homeSettings")}
              description={t("admin.seo.lastUpdated", {
                time: formatBrowserTime(value.updated_at, t("admin.seo.notSaved")),
                user: value.updated_by || t("admin.seo.unknownAdmin"),
              })}
            />
            <form id={FORM_ID} onSubmit={submit} className="mt-5">
              <SeoFields value={value} onChange={draft.change} />
            </form>
          </CardContent>
        </Card>
        <SearchPreview settings={value} />
      </div>
    </Page>
  );
}
