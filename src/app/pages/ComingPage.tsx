import { Hammer } from "lucide-react";
import { Link } from "react-router";
import { useI18n } from "@/i18n/I18nProvider";
import type { Locale } from "@/i18n/locale";
import { Button } from "@/ui/Button";
import { StatusCard } from "@/ui/StatusCard";

// Gone when the last page stands, so the texts stay here and out of the message tables.
const TEXTS: Record<Locale, { title: string; text: string }> = {
  en: {
    title: "This page is still being built",
    text: "It isn't part of QuillMere yet. Everything else keeps working as usual.",
  },
  "zh-CN": { title: "页面还在建设中", text: "这个功能尚未上线，其他功能可以照常使用。" },
  "zh-TW": { title: "頁面還在建置中", text: "這個功能尚未上線，其他功能可以照常使用。" },
};

export default function ComingPage() {
  const { t, locale } = useI18n();
  const { title, text } = TEXTS[locale];
  return (
    <StatusCard
      icon={<Hammer />}
      title={title}
      actions={
        <Button asChild>
          <Link to="/">{t("notFound.goHome")}</Link>
        </Button>
      }
    >
      {text}
    </StatusCard>
  );
}
