import { lazy, type ComponentType } from "react";
import { withRetries } from "@/platform/retry";

/**
 * A part of a page whose code loads on demand. It is asked for until it arrives: a file that the
 * network dropped would else take the whole page with it.
 */
export const lazyPart = <Props extends object>(load: () => Promise<ComponentType<Props>>) =>
  lazy(async () => ({ default: await withRetries(load, { retries: Infinity }) }));
