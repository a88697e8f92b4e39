import { useQueryClient } from "@tanstack/react-query";
import { useEffect, useRef, useState, type ReactNode } from "react";
import { toast } from "sonner";
import { useI18n } from "@/i18n/I18nProvider";
import { useAuth } from "@/session/AuthProvider";
import { readableMessage } from "@/session/readableMessage";
import { useUpsell } from "@/session/useUpsell";
import {
  enrollInVocabulary,
  ownVocabulariesQuery,
  type Enrollment,
} from "@/study/api/vocabularies";
import type { VocabularyList } from "@/words/api/records";

interface EnrollmentControl {
  /** The system vocabulary that the learner is joining right now. */
  enrollingId: string | null;
  /**
   * Null when it failed, which the learner has been told, while another one is under way, or when
   * the learner has gone on to something else, where a late reply must not call them away.
   */
  enroll: (list: VocabularyList) => Promise<Enrollment | null>;
  upsellDialog: ReactNode;
}

/** Joins system vocabularies, one at a time. */
export function useEnrollment(): EnrollmentControl {
  const { t } = useI18n();
  const queryClient = useQueryClient();
  const email = useAuth().user?.email ?? "";
  const { offerUpgrade, upsellDialog } = useUpsell();
  const [enrollingId, setEnrollingId] = useState<string | null>(null);
  // Two quick presses come before the next render.
  const isBusy = useRef(false);
  const isMounted = useRef(false);
  useEffect(() => {
    isMounted.current = true;
    return () => {
      isMounted.current = false;
    };
  }, []);

  const enroll = async (list: VocabularyList) => {
    if (isBusy.current) return null;
    isBusy.current = true;
    setEnrollingId(list.id);
    try {
      const enrollment = await enrollInVocabulary(email, list);
      void queryClient.invalidateQueries(ownVocabulariesQuery(email));
      return isMounted.current ? enrollment : null;
    } catch (error) {
      if (!offerUpgrade(error, { trustBareStatus: true })) {
        const message = readableMessage(error, "");
        toast.error(
          message ? t("library.enrollFailedPrefix", { message }) : t("library.enrollFailedGeneric"),
        );
      }
      return null;
    } finally {
      isBusy.current = false;
      setEnrollingId(null);
    }
  };

  return { enrollingId, enroll, upsellDialog };
}
