import { useQuery } from "@tanstack/react-query";
import { BookPlus } from "lucide-react";
import { useI18n } from "@/i18n/I18nProvider";
import { useAuth } from "@/session/AuthProvider";
import { Skeleton } from "@/ui/Skeleton";
import type { WordV2 } from "../api/records";
import { userWordProgressQuery } from "../api/userProgress";
import { IconButton } from "../kit/IconButton";
import { WordbookPickerDialog } from "../wordbook-picker/WordbookPickerDialog";
import { MasteryButton } from "./MasteryButton";

/** What a learner can do with a word: mark it as mastered, put it into a wordbook. */
export function WordActions({ word }: { word: WordV2 }) {
  const { t } = useI18n();
  const { user } = useAuth();
  const progress = useQuery(userWordProgressQuery(user?.email, word.id));
  return (
    <>
      {/* A word in study must not offer itself as a new one before its progress is known. */}
      {progress.data !== undefined && (
        <MasteryButton wordId={word.id} wordRef={word.ref} progress={progress.data} />
      )}
      {progress.isLoading && <Skeleton className="m-1.5 size-8 rounded-full md:m-1" />}
      <WordbookPickerDialog
        wordId={word.id}
        trigger={
          <IconButton label={t("library.addToWordbook.title")}>
            <BookPlus aria-hidden />
          </IconButton>
        }
      />
    </>
  );
}
