import { useParams } from "react-router";
import { RealtimeVoiceSession } from "./RealtimeVoiceSession";

/** A free talk with a role, or with whoever the backend has for it. */
export default function RealtimeVoicePage() {
  const { profileId = null } = useParams();
  return (
    <RealtimeVoiceSession key={profileId} mode="free_conversation" roleProfileId={profileId} />
  );
}
