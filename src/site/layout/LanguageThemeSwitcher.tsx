import { Suspense } from "react";
import { lazyPart } from "@/ui/lazyPart";
import { LanguageButton, ThemeButton } from "./switcherButtons";

/** Stands there until the menus have arrived. */
function WaitingButtons() {
  const look = "aria-disabled:opacity-100";
  return (
    <>
      <LanguageButton aria-disabled className={look} />
      <ThemeButton aria-disabled className={look} />
    </>
  );
}

// A fifth of the sign-in page's code for two small menus: the form must not wait for it.
const SwitcherMenus = lazyPart(async () => (await import("./SwitcherMenus")).SwitcherMenus);

export function LanguageThemeSwitcher() {
  return (
    <div className="flex items-center">
      <Suspense fallback={<WaitingButtons />}>
        <SwitcherMenus />
      </Suspense>
    </div>
  );
}
