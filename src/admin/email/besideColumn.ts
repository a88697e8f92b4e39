/** A column that stays in sight while the longer one beside it scrolls. */
export const BESIDE_COLUMN = "lg:sticky lg:top-20 lg:max-h-[calc(100dvh-6rem)] lg:overflow-y-auto";
