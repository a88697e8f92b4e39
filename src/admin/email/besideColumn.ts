/** A column that stays in sight while the longer one beside it scrolls. */
export const BESIDE_COLUMN = "lg:sticky lg:top-20 lg:max-h-[calc(100dvh-6rem)] lg:overflow-y-auto";

/** The frame of that longer one. On a phone, what a press on a row shows stands right below it. */
export const BESIDE_TABLE = "max-h-[50dvh] lg:max-h-[75dvh]";
