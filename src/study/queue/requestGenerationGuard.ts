import { getCurrentLocale } from "@/i18n/locale";

export interface GenerationToken {
  generation: number;
  locale: string;
  context: unknown;
}

/**
 * Tells replies of the page's present subject from late ones: a token taken before the subject or
 * the interface language changed is no longer current, and its reply must change nothing.
 */
export function createRequestGenerationGuard() {
  let generation = 0;
  return {
    capture: (context?: unknown): GenerationToken => ({
      generation,
      locale: getCurrentLocale(),
      context,
    }),
    invalidate: (): number => ++generation,
    isCurrent: (token: GenerationToken, context?: unknown): boolean =>
      token.generation === generation &&
      token.locale === getCurrentLocale() &&
      token.context === context,
  };
}
