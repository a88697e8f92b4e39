import { REVIEW_SLOT_ALPHABET } from "@/study/review/missedSenses";

/** How answers name an option: by the letter of its place in the order shown. */
export const getOptionSlotRef = (index: number): string => REVIEW_SLOT_ALPHABET[index] ?? "";
