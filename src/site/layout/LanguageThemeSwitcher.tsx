import { lazy, Suspense } from "react";
import { withRetries } from "@/platform/retry";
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
const SwitcherMenus = lazy(async () => {
  const module = await withRetries(() => import("./SwitcherMenus"), { retries: Infinity });
  return { default: module.SwitcherMenus };
});

export function LanguageThemeSwitcher() {
  return (
    <div className="flex items-center">
      <Suspense fallback={<WaitingButtons />}>
        <SwitcherMenus />
      </Suspense>
    </div>
  );
}
