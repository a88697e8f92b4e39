import { Tabs as TabsPrimitive } from "radix-ui";
import type { ReactNode } from "react";
import { useI18n } from "@/i18n/I18nProvider";
import type { WordTab, WordTabAccess } from "./useWordTabAccess";

const TABS = [
  { value: "meanings", label: "wordDetail.tabs.meanings" },
  { value: "advanced", label: "wordDetail.tabs.advanced" },
  { value: "discussion", label: "wordDetail.tabs.discussion" },
] as const;

interface WordTabsProps {
  tab: WordTab;
  /** Called only with tabs that may open. */
  onTabChange: (tab: WordTab) => void;
  access: Pick<WordTabAccess, "requestTab">;
  /** A `TabPanel` for each tab. */
  children: ReactNode;
}

export function WordTabs({ tab, onTabChange, access, children }: WordTabsProps) {
  const { t } = useI18n();
  return (
    <TabsPrimitive.Root
      value={tab}
      onValueChange={(next) => access.requestTab(next as WordTab) && onTabChange(next as WordTab)}
      // Chosen by the focus, a locked tab would offer the membership again whenever the offer closes.
      activationMode="manual"
      className="flex min-w-0 flex-col gap-4 md:gap-5"
    >
      <TabsPrimitive.List className="flex shadow-[inset_0_-1px_var(--border)]">
        {TABS.map(({ value, label }) => (
          <TabsPrimitive.Trigger
            key={value}
            value={value}
            // The first press on a page would else count as the keyboard's and leave its mark.
            onMouseDown={(event) => event.currentTarget.focus({ focusVisible: false })}
            className="h-12 flex-auto rounded-t-lg border-b-2 border-transparent px-1.5 text-sm leading-tight font-medium text-muted-foreground transition-colors hover:text-foreground focus-visible:bg-accent focus-visible:outline-none data-[state=active]:border-primary data-[state=active]:text-primary sm:flex-1 sm:text-base [&:lang(zh)]:text-base"
          >
            {t(label)}
          </TabsPrimitive.Trigger>
        ))}
      </TabsPrimitive.List>
      {children}
    </TabsPrimitive.Root>
  );
}
