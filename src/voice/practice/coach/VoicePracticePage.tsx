/*
 * Sets up one visit to the practice and joins the coach, the side chats and the wallet. The coach
 * is kept in this page's state, so it outlasts a `takeover` that replaces the chat.
 */
import { useEffect, useState } from "react";
import { silenceVoices } from "../player/takeFloor";
import { useVoiceWallet } from "../wallet/useVoiceWallet";
import { CoachChat } from "./CoachChat";
import { createCoach } from "./createCoach";
import { usePagePosts } from "./usePagePosts";
import { useSideChats } from "./useSideChats";

export default function VoicePracticePage() {
  const { handleWalletSignal, ...wallet } = useVoiceWallet();
  const [coach] = useState(() => createCoach(handleWalletSignal));
  const { posts, post } = usePagePosts();
  const sides = useSideChats(post, handleWalletSignal);
  // The function is returned as the cleanup, not called: voices stop when the page is left.
  useEffect(() => silenceVoices, []);

  return sides.takeover ?? <CoachChat {...{ coach, sides, posts, post, wallet }} />;
}
