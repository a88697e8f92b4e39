import { getSenseFrequencyRank, type SenseRank } from "../api/frequency";
import type { WordSense } from "../api/records";

export type ChipSense = Pick<WordSense, "meaning_cn" | "frequency_rank" | "frequency_level">;

/** The deeper the green, the more common the sense. Each text stands out from its fill by 4.5:1. */
export const SENSE_RANK_CLASSES: Record<SenseRank, string> = {
  1: "border-[#047857] bg-[#047857] text-white shadow-sm",
  2: "border-[#34D477] bg-[#34D477] text-[#022C22]",
  3: "border-[#86EFAC] bg-[#BBF7D0] text-[#047857] dark:border-[#86EFAC]/45 dark:bg-[#86EFAC]/20 dark:text-[#BBF7D0]",
  4: "border-[#6BCB8A] bg-[#F8FAF9] text-[#047857] dark:border-[#6BCB8A]/50 dark:bg-[#F8FAF9]/5 dark:text-[#86EFAC]",
};

export function SenseChip({ sense }: { sense: ChipSense }) {
  return (
    <span
      lang="zh"
      className={`inline-flex max-w-full rounded-2xl border px-3.5 py-1 text-left text-base font-medium wrap-anywhere whitespace-pre-line md:text-sm ${SENSE_RANK_CLASSES[getSenseFrequencyRank(sense)]}`}
    >
      {sense.meaning_cn}
    </span>
  );
}
