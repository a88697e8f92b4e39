import { lazy, type ComponentType, type LazyExoticComponent } from "react";
import { useI18n } from "@/i18n/I18nProvider";
import { loadNextPageAnew, loadPageAnew } from "@/platform/loadPageAnew";
import { LoadErrorNotice } from "./LoadErrorNotice";

interface LazyModule<Props extends object> {
  default: ComponentType<Props>;
}

type LazyPart<Props extends object> = LazyExoticComponent<ComponentType<Props>> & {
  /** Starts loading the code ahead of the first render, which deals with a failure. */
  preload: () => Promise<unknown>;
};

/**
 * A component whose code loads on demand. Once it has arrived it renders at once: React would
 * otherwise show the waiting state first and keep it for a third of a second.
 */
export function lazyComponent<Props extends object>(
  load: () => Promise<ComponentType<Props>>,
  onFailure: (error: unknown) => Promise<LazyModule<Props>>,
): LazyPart<Props> {
  let loaded: LazyModule<Props> | undefined;
  const fetchCode = async () => (loaded ??= { default: await load() });
  const begin = () => {
    if (!loaded) return fetchCode().catch(onFailure);
    const module = loaded;
    // oxlint-disable-next-line unicorn/no-thenable -- a promise would answer too late
    const answer = { then: (resolve: (value: typeof module) => void) => resolve(module) };
    return answer as Promise<typeof module>;
  };
  return Object.assign(lazy(begin), { preload: () => fetchCode().catch(() => undefined) });
}

/** Stands where dialogs do, above a page that goes on. */
function MissingPart() {
  const { t } = useI18n();
  return (
    <div className="fixed inset-x-4 bottom-24 z-50 mx-auto max-w-md rounded-xl bg-background shadow-lg">
      <LoadErrorNotice onRetry={() => window.location.reload()}>
        {t("challengeResult.loadFailed")}
      </LoadErrorNotice>
    </div>
  );
}

/**
 * A part that a press opens; render it only then. Code that did not arrive comes with a new page
 * load, after which the press works.
 */
export const lazyPart = <Props extends object>(load: () => Promise<ComponentType<Props>>) =>
  lazyComponent(load, (error) => loadPageAnew(error).catch(() => ({ default: MissingPart })));

/** What the person came for is drawn by then. A hidden page draws nothing, and needs no extras. */
const nextFrame = () =>
  new Promise<void>((resolve) => {
    requestAnimationFrame(() => setTimeout(resolve));
  });

/** A part that comes by itself, after the rest. Should its code not arrive, the stand-in stays. */
export const lazyExtra = <Props extends object>(
  load: () => Promise<ComponentType<Props>>,
  StandIn: ComponentType<Props> = () => null,
) =>
  lazyComponent(
    () => nextFrame().then(load),
    () => {
      loadNextPageAnew();
      return Promise.resolve({ default: StandIn });
    },
  );
