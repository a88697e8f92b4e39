import { useI18n } from "@/i18n/I18nProvider";
import type { NavigationEntry } from "./navigation";

export function useEntryLabel(): (entry: NavigationEntry) => string {
  const { t } = useI18n();
  return (entry) => entry.label ?? (entry.labelKey ? t(entry.labelKey) : entry.path);
}
