/*
 * Runs the shared voice session as an interpreter and gives it the role's languages to begin with.
 */
import { useQuery } from "@tanstack/react-query";
import { useParams } from "react-router";
import { practiceRolesQuery } from "../../practice/api/roles";
import { RealtimeVoiceSession } from "./RealtimeVoiceSession";

/** An interpreter for two who do not speak the same language. */
export default function RealtimeTranslationPage() {
  const { profileId = null } = useParams();
  const { data: roles = [] } = useQuery(practiceRolesQuery());
  // The role in the address comes first, then the first one made for translation. Until the roles
  // are loaded both languages are undefined, and the session falls back on its usual pair.
  const role =
    roles.find(({ id }) => id === profileId) ??
    roles.find(({ mode_key }) => mode_key === "realtime_translation");
  return (
    <RealtimeVoiceSession
      key={profileId}
      mode="realtime_translation"
      roleProfileId={profileId}
      translationDefaults={{
        source: role?.translation_source_language,
        target: role?.translation_target_language,
      }}
    />
  );
}
