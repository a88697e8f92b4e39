/*
 * Opens a tutor talk for the profile in the route; the key gives another profile a fresh
 * component.
 */
import { useParams } from "react-router";
import { useStepBack } from "../../practice/reading/useStepBack";
import { VoiceTutorSession } from "./VoiceTutorSession";

export default function TutorPage() {
  const { profileId = "" } = useParams();
  const stepBack = useStepBack("/voice");
  return <VoiceTutorSession key={profileId} roleProfileId={profileId} onExit={stepBack} />;
}
