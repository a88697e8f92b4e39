import { Suspense, useState } from "react";
import { lazyExtra, lazyPart } from "@/ui/lazyPart";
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

const loadMenus = async () => (await import("./SwitcherMenus")).SwitcherMenus;

const PressedMenus = lazyPart(loadMenus);

/** Nobody's typing is lost to a new page load before one of the menus is wanted. */
function MissingMenus() {
  const [isWanted, setWanted] = useState(false);
  if (isWanted) return <PressedMenus />;
  const want = () => setWanted(true);
  return (
    <>
      <LanguageButton onClick={want} />
      <ThemeButton onClick={want} />
    </>
  );
}

// A fifth of the sign-in page's code for two small menus: the form must not wait for it.
const SwitcherMenus = lazyExtra(loadMenus, MissingMenus);

export function LanguageThemeSwitcher() {
  return (
    <div className="flex items-center">
      <Suspense fallback={<WaitingButtons />}>
        <SwitcherMenus />
      </Suspense>
    </div>
  );
}
