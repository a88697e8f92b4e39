import type { ReactNode } from "react";
import { useI18n } from "@/i18n/I18nProvider";
import { useAuth } from "@/session/AuthProvider";
import { isAdministrator } from "@/session/roles";
import type { WordV2 } from "../api/records";
import { asList, asRecord } from "../api/wordDetails";
import { AudioExplanationPlayer } from "../audio/AudioExplanationPlayer";
import { CommonPhrases } from "./CommonPhrases";
import { CoreMeanings, readCoreMeanings } from "./CoreMeanings";
import { DerivativeFamily, readDerivatives } from "./DerivativeFamily";
import { Etymology, readEtymology } from "./Etymology";
import { NumberedSection, sectionNumber } from "./NumberedSection";
import { RelatedWords } from "./RelatedWords";
import { useOpenRelatedWord } from "./useOpenRelatedWord";
import { WordCard } from "./WordCard";

export interface WordDetailContentProps {
  word: WordV2;
  /** Stands between the header card and the first section. */
  children?: ReactNode;
  canUseAdvancedAudio?: boolean;
}

type Section = Omit<Parameters<typeof NumberedSection>[0], "num" | "locale">;

export function WordDetailContent({
  word,
  children,
  canUseAdvancedAudio = false,
}: WordDetailContentProps) {
  const { t, locale } = useI18n();
  const { user } = useAuth();
  const openRelatedWord = useOpenRelatedWord();

  const record = asRecord(word);
  const meanings = readCoreMeanings(word);
  const etymology = readEtymology(record.etymology);
  const phrases = asList(record.common_phrases);
  const synonyms = asList(record.synonyms);
  const antonyms = asList(record.antonyms);
  const derivatives = readDerivatives(record.derivatives);
  const script = typeof record.audio_script === "string" ? record.audio_script : "";

  const sections: (Section | false | null)[] = [
    meanings.length > 0 && {
      title: t("wordDetail.moduleNames.coreMeanings"),
      subtitle: t("wordDetailContent.sections.coreMeanings.subtitle"),
      accent: "primary",
      children: <CoreMeanings meanings={meanings} />,
    },
    etymology && {
      title: t("wordDetailContent.sections.etymology.title"),
      subtitle: t("wordDetailContent.sections.etymology.subtitle"),
      accent: "accent",
      children: <Etymology {...etymology} />,
    },
    phrases.length > 0 && {
      title: t("wordDetailContent.sections.commonPhrases.title"),
      subtitle: t("wordDetailContent.sections.commonPhrases.subtitle"),
      accent: "success",
      children: <CommonPhrases phrases={phrases} />,
    },
    synonyms.length > 0 && {
      title: t("wordDetailContent.sections.synonymComparison.title"),
      accent: "primary",
      children: <RelatedWords words={synonyms} tone="success" onOpen={openRelatedWord} />,
    },
    antonyms.length > 0 && {
      title: t("wordDetail.moduleNames.antonyms"),
      accent: "muted",
      children: <RelatedWords words={antonyms} tone="destructive" onOpen={openRelatedWord} />,
    },
    derivatives && {
      title: t("wordDetailContent.sections.derivativeFamily.title"),
      subtitle: t("wordDetailContent.sections.derivativeFamily.subtitle"),
      accent: "accent",
      children: <DerivativeFamily {...derivatives} onOpen={openRelatedWord} />,
    },
  ];

  return (
    <div className="flex flex-col gap-4 md:gap-5">
      <WordCard word={word} />
      {children}
      {sections
        .filter((section) => section !== false && section !== null)
        .map((section, index) => (
          <NumberedSection
            key={section.title}
            {...section}
            num={sectionNumber(index, locale)}
            locale={locale}
          />
        ))}
      {script.trim() && (
        <AudioExplanationPlayer
          script={script}
          wordText={word.word ?? ""}
          wordId={word.id}
          isAdmin={isAdministrator(user)}
          canUseAdvancedAudio={canUseAdvancedAudio}
        />
      )}
    </div>
  );
}
