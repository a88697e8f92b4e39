import { useI18n } from "@/i18n/I18nProvider";
import type { SeoSettings } from "@/site/api/seoDefaults";
import { Card, CardContent } from "@/ui/Card";
import { SectionHead } from "@/ui/SectionHead";

/** The home page as a search engine may list it. */
export function SearchPreview({ settings }: { settings: SeoSettings }) {
  const { t } = useI18n();
  return (
    <Card>
      <CardContent>
        <SectionHead title={t("admin.seo.preview")} />
        <div className="mt-4 max-w-xl">
          <p className="truncate text-xl text-primary">
            {settings.home_title || t("admin.seo.previewTitle")}
          </p>
          <p className="truncate text-sm text-success">{settings.canonical_url}</p>
          <p className="mt-1 text-sm text-muted-foreground">
            {settings.home_description || t("admin.seo.previewDescription")}
          </p>
        </div>
      </CardContent>
    </Card>
  );
}
