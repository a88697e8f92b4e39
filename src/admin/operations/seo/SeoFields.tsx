import { useI18n } from "@/i18n/I18nProvider";
import type { SeoSettings } from "@/site/api/seoDefaults";
import { Field } from "@/ui/Field";
import { Input } from "@/ui/Input";
import { Textarea } from "@/ui/Textarea";

interface SeoFieldsProps {
  value: SeoSettings;
  onChange: (changes: Partial<SeoSettings>) => void;
}

export function SeoFields({ value, onChange }: SeoFieldsProps) {
  const { t } = useI18n();
  return (
    <div className="grid gap-5 md:grid-cols-2">
      <Field label={t("admin.seo.siteName")} required>
        <Input
          required
          maxLength={120}
          value={value.site_name}
          onChange={({ target }) => onChange({ site_name: target.value })}
        />
      </Field>
      <Field label={t("admin.seo.canonical")} required>
        <Input
          required
          type="url"
          value={value.canonical_url}
          onChange={({ target }) => onChange({ canonical_url: target.value })}
        />
      </Field>
      <Field
        label={`${t("admin.seo.homeTitle")} (${value.home_title.length})`}
        required
        className="md:col-span-2"
      >
        <Input
          required
          maxLength={200}
          value={value.home_title}
          onChange={({ target }) => onChange({ home_title: target.value })}
        />
      </Field>
      <Field
        label={`${t("admin.seo.description")} (${value.home_description.length})`}
        required
        className="md:col-span-2"
      >
        <Textarea
          rows={5}
          required
          maxLength={1000}
          value={value.home_description}
          onChange={({ target }) => onChange({ home_description: target.value })}
        />
      </Field>
      <Field label={t("admin.seo.favicon")} required>
        <Input
          required
          value={value.favicon_url}
          onChange={({ target }) => onChange({ favicon_url: target.value })}
        />
      </Field>
      <Field label={t("admin.seo.ogImage")} hint={t("admin.seo.ogImageHint")}>
        <Input
          value={value.og_image_url ?? ""}
          onChange={({ target }) => onChange({ og_image_url: target.value })}
        />
      </Field>
    </div>
  );
}
