/*
 * Looks up a learner by email and lets an administrator edit or delete the attributes stored for
 * that person. The page holds the email that was looked up, and the query follows it. Once a
 * profile arrives, Attributes builds one draft entry for each definition and gives every card its
 * part of it. Attributes is keyed by the email, so another learner gets a fresh draft and never
 * the text typed for the one before.
 */
import { useQuery } from "@tanstack/react-query";
import { useState } from "react";
import { errorFirst } from "@/admin/kit/errorText";
import { SAVED_WHOLE } from "@/admin/kit/savedWhole";
import { useI18n } from "@/i18n/I18nProvider";
import { useAction } from "@/session/useAction";
import { Alert } from "@/ui/Alert";
import { Page } from "@/ui/Page";
import { SectionHead } from "@/ui/SectionHead";
import { useDraft } from "@/ui/useDraft";
import {
  attributeDeletion,
  attributeWrite,
  learnerProfileQuery,
  type LearnerProfile,
  type LearnerProfileAttribute,
} from "../api/learnerProfiles";
import { LearnerProfileAttributeCard, type AttributeEntry } from "./LearnerProfileAttributeCard";
import { LookupForm } from "./LookupForm";
import { RecurringErrors } from "./RecurringErrors";

/**
 * Gives the card something to edit even where nothing is stored: empty text with medium
 * confidence. An empty stored confidence also becomes medium, since || is used there and not ??.
 */
const entryOf = (stored: LearnerProfileAttribute | null | undefined): AttributeEntry => ({
  value: stored?.value ?? "",
  confidence: stored?.confidence || "medium",
});

interface AttributesProps {
  userEmail: string;
  profile: LearnerProfile;
}

/**
 * Owns the draft and both actions for all the cards. The actions are shared, so while one
 * attribute is being saved every card's save button is busy, and the same holds for deleting.
 */
function Attributes({ userEmail, profile }: AttributesProps) {
  const { t } = useI18n();
  const definitions = profile.attribute_definitions ?? [];
  // The definitions decide which entries exist, so a stored attribute without a definition gets no
  // card. The const assertion keeps each item a pair, as Object.fromEntries expects.
  const entries = definitions.map(({ key }) => [key, entryOf(profile.attributes?.[key])] as const);
  const draft = useDraft<Record<string, AttributeEntry>>(Object.fromEntries(entries));
  const save = useAction(attributeWrite, {
    done: t("adminLearnerProfiles.savedAsUser"),
    failed: errorFirst(t("adminLearnerProfiles.saveFailed")),
    // Marks the values that were sent, taken from the action's own input, and not what the draft
    // holds when the reply comes. Only the one key is touched, so unsaved text in other cards
    // stays unsaved.
    onDone: (_reply, { attrKey, value, confidence }) =>
      draft.markSaved({ [attrKey]: { value, confidence } }),
  });
  const deletion = useAction(attributeDeletion, {
    done: t("adminLearnerProfiles.deleted"),
    failed: errorFirst(t("adminLearnerProfiles.deleteFailed")),
    // What was typed over the entry goes with it.
    onDone: (_reply, { attrKey }) => {
      // The same blank entry goes to change and to markSaved, so the draft and its saved state
      // agree afterwards. With change alone, the emptied field would differ from what counts as
      // saved.
      const nothing = { [attrKey]: entryOf(null) };
      draft.change(nothing);
      draft.markSaved(nothing);
    },
  });
  return (
    <div className="grid gap-5 lg:grid-cols-2">
      {definitions.map((definition) => {
        const { key } = definition;
        // The card reads entry.value straight away, so a definition without a draft entry is left
        // out instead of failing.
        const entry = draft.value[key];
        return (
          entry && (
            <LearnerProfileAttributeCard
              key={key}
              definition={definition}
              stored={profile.attributes?.[key]}
              entry={entry}
              onEntry={(next) => draft.change({ [key]: next })}
              isSaving={save.busy}
              onSave={() => save.run({ userEmail, attrKey: key, ...entry })}
              isDeleting={deletion.busy}
              onDelete={() => deletion.run({ userEmail, attrKey: key })}
            />
          )
        );
      })}
    </div>
  );
}

/**
 * An answer of null is treated like a failed lookup and shows the alert, while undefined just
 * means that no data is there yet. The hint is shown until a first email has been looked up.
 */
export default function AdminLearnerProfilesPage() {
  const { t } = useI18n();
  // Holds the email last submitted, not the text being typed; changing it is what moves the query
  // to another learner.
  const [userEmail, setUserEmail] = useState("");
  // SAVED_WHOLE is spread last, so its options win over those of learnerProfileQuery where both
  // set the same one.
  const lookup = useQuery({ ...learnerProfileQuery(userEmail), ...SAVED_WHOLE });
  const { data: profile, error, isFetching, refetch } = lookup;
  const lookUp = (email: string) => {
    // Setting the state to the email it already holds would cause no new query, so asking for the
    // same learner again has to refetch explicitly.
    if (email === userEmail) void refetch();
    else setUserEmail(email);
  };

  return (
    <Page
      width="wide"
      title={t("adminLearnerProfiles.title")}
      description={t("adminLearnerProfiles.subtitle")}
    >
      <div className="space-y-6">
        <LookupForm lookingUp={isFetching ? userEmail : null} onLookUp={lookUp} />
        <Alert variant="warning">{t("adminLearnerProfiles.userPriorityNotice")}</Alert>
        {(error || profile === null) && (
          <Alert variant="destructive">
            {errorFirst(t("adminLearnerProfiles.lookupFailed"))(error)}
          </Alert>
        )}
        {!userEmail && (
          <p className="rounded-xl border border-dashed border-input p-8 text-center text-muted-foreground">
            {t("adminLearnerProfiles.lookupHint")}
          </p>
        )}
        {profile && (
          <>
            <section>
              <SectionHead title={t("adminLearnerProfiles.learner")} />
              <p className="font-mono wrap-anywhere">{profile.user_email}</p>
            </section>
            <section className="space-y-3">
              <SectionHead
                title={t("adminLearnerProfiles.attributesTitle")}
                description={t("adminLearnerProfiles.attributesHint")}
              />
              <Attributes key={userEmail} userEmail={userEmail} profile={profile} />
            </section>
            <RecurringErrors patterns={profile.recurring_error_patterns ?? []} />
          </>
        )}
      </div>
    </Page>
  );
}
