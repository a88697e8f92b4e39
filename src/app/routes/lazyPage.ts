import { lazy, type ComponentType } from "react";
import { withRetries } from "@/platform/retry";

type PageModule = { default: ComponentType };

export interface LazyPage {
  Page: ComponentType;
  /** Starts loading the page's code ahead of its first render. */
  preload: () => Promise<unknown>;
}

/**
 * A page that loads on demand. One whose code has arrived renders at once: React would otherwise
 * show the waiting state first and keep it for a third of a second.
 */
export function lazyPage(load: () => Promise<PageModule>): LazyPage {
  let loaded: PageModule | undefined;
  const preload = async () => (loaded ??= await withRetries(load));
  const ready = (module: PageModule) => {
    // oxlint-disable-next-line unicorn/no-thenable -- a promise would answer too late
    const answer = { then: (resolve: (value: PageModule) => void) => resolve(module) };
    return answer as Promise<PageModule>;
  };
  return { Page: lazy(() => (loaded ? ready(loaded) : preload())), preload };
}
