/*
 * Turns an alignment into a list of written remarks. Differences in the words are named only when
 * the text could not be aligned, pauses only when it could, so the two kinds do not appear
 * together.
 */
import { useI18n } from "@/i18n/I18nProvider";
import { type Alignment, findBreakIssues } from "./alignWords";

/** What the coloured text cannot show: pauses, and all differences where the text has no colours. */
export function ReadingRemarks({ alignment }: { alignment: Alignment }) {
  const { t } = useI18n();
  const { missing, unexpected } = findBreakIssues(alignment);
  // Pauses are named word by word until they are too many: with 10 words, 3 missing pauses give
  // three remarks, but 4 reach the share of 0.4 and give one remark with the count.
  const remarks = [
    ...(alignment.isAligned ? [] : differences(alignment, t)),
    ...(missing.isMany
      ? [t("voice.result.missingBreakMany", { count: missing.words.length })]
      : missing.words.map((word) => t("voice.result.missingBreak", { word }))),
    ...(unexpected.isMany
      ? [t("voice.result.unexpectedBreakMany", { count: unexpected.words.length })]
      : unexpected.words.map((word) => t("voice.result.unexpectedBreak", { word }))),
  ];
  if (remarks.length === 0) return null;
  return (
    <ul className="flex flex-col gap-1 text-sm text-muted-foreground">
      {remarks.map((remark, index) => (
        <li key={index}>{remark}</li>
      ))}
    </ul>
  );
}

/**
 * A word said in place of another appears only among the substitutions, as the alignment keeps
 * such pairs out of `omitted` and `inserted`. Each pair gets its own remark, while omitted and
 * inserted words are gathered into one each.
 */
function differences(
  { substituted, omitted, inserted }: Alignment,
  t: ReturnType<typeof useI18n>["t"],
): string[] {
  const list = (words: string[]) => words.join("、");
  return [
    ...substituted.map((pair) => t("voice.result.substituted", pair)),
    ...(omitted.length > 0 ? [t("voice.result.omitted", { words: list(omitted) })] : []),
    ...(inserted.length > 0
      ? [t("voice.result.inserted", { words: list(inserted.map(({ word }) => word)) })]
      : []),
  ];
}
