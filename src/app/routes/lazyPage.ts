import type { ComponentType } from "react";
import { loadPageAnew } from "@/platform/loadPageAnew";
import type { AuthUser } from "@/session/authApi";
import { lazyComponent } from "@/ui/lazyPart";

type PageComponent = ComponentType & {
  /**
   * Asks, with `askAhead`, for what the page shows as soon as it appears. Called when a visit begins
   * with the page; the first draw then waits a moment for the answers. Guests have a null session.
   */
  askFirst?: (session: Promise<AuthUser | null>) => Promise<unknown>;
};

export interface LazyPage {
  Page: ComponentType;
  /** Starts loading the page's code ahead of its first render. */
  preload: () => Promise<unknown>;
  askFirst: NonNullable<PageComponent["askFirst"]>;
}

/** A page that loads on demand. */
export function lazyPage(load: () => Promise<{ default: PageComponent }>): LazyPage {
  const Page = lazyComponent(async () => (await load()).default, loadPageAnew);
  return {
    Page,
    preload: Page.preload,
    askFirst: async (session) => (await load()).default.askFirst?.(session),
  };
}
