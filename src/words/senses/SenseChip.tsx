import { getSenseFrequencyRank, type SenseRank } from "../api/frequency";
import type { WordSense } from "../api/records";

export type ChipSense = Pick<WordSense, "meaning_cn" | "frequency_rank" | "frequency_level">;

/** The deeper the green, the more common the sense; the same in both themes. */
const RANK_CLASSES: Record<SenseRank, string> = {
  1: "border-[#047857] bg-[#047857] text-white shadow-sm",
  2: "border-[#34D477] bg-[#34D477] text-white",
  3: "border-[#86EFAC] bg-[#BBF7D0] text-[#047857]",
  4: "border-[#6BCB8A] bg-[#F8FAF9] text-[#6BCB8A]",
};

export function SenseChip({ sense }: { sense: ChipSense }) {
  return (
    <span
      lang="zh"
      className={`inline-flex max-w-full rounded-2xl border px-3 py-1 text-left text-sm font-medium ${RANK_CLASSES[getSenseFrequencyRank(sense)]}`}
    >
      {sense.meaning_cn}
    </span>
  );
}
