import { lazy, Suspense } from "react";
import { LanguageButton, ThemeButton } from "./switcherButtons";

/** What stands there until the menus have arrived, and for good should they not. */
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
const SwitcherMenus = lazy(() =>
  import("./SwitcherMenus").then(
    (module) => ({ default: module.SwitcherMenus }),
    () => ({ default: WaitingButtons }),
  ),
);

export function LanguageThemeSwitcher() {
  return (
    <div className="flex items-center">
      <Suspense fallback={<WaitingButtons />}>
        <SwitcherMenus />
      </Suspense>
    </div>
  );
}
