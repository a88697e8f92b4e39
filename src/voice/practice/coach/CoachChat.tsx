/*
 * Joins the practice with the coach, the side chats and the page's own posts into one scrolled
 * conversation. The coach's store supplies phase, messages and round; the posts pass through the
 * typing reveal first, and both are then merged by `seq` and drawn in blocks. Below them comes
 * whatever can be answered now: a side chat's content and menu, the choice of a source, or the
 * button to look around. The input box and the practice foot stand outside the scrolled area.
 */
import { useState, useSyncExternalStore } from "react";
import { useI18n } from "@/i18n/I18nProvider";
import { useLearningActivity } from "@/session/activity/LearningActivityProvider";
import { BottomBar } from "@/ui/BottomBar";
import { cn } from "@/ui/cn";
import { Page } from "@/ui/Page";
import { shouldMaskLine } from "../assessment/scores";
import { useHeldTake } from "../capture/useHeldTake";
import { CelebrationOverlay } from "../celebration/CelebrationOverlay";
import { ChatBusyLine } from "../chat/ChatBusyLine";
import { ChatComposer } from "../chat/ChatComposer";
import { ChatMessageList } from "../chat/ChatMessageList";
import { ChatOptionMenu } from "../chat/ChatOptionMenu";
import { ChatScrollArea } from "../chat/ChatScrollArea";
import type { PostMessage } from "../chat/chatTypes";
import { useTranscriptReveal } from "../chat/useTranscriptReveal";
import type { useVoiceWallet } from "../wallet/useVoiceWallet";
import { CoachHeader } from "./CoachHeader";
import { bestScoreOf, type Coach } from "./createCoach";
import { PracticeFoot } from "./PracticeFoot";
import { PracticeMessageView } from "./PracticeMessageView";
import { READY_PHASES, type VoicePracticePhase } from "./practiceState";
import { SourceMenu } from "./SourceMenu";
import type { PagePost } from "./usePagePosts";
import type { useSideChats } from "./useSideChats";

/**
 * In these phases no task card counts as current, and the source menu may show.
 */
const CHOOSING: readonly VoicePracticePhase[] = ["welcome", "selecting_source"];
const TAKING: readonly VoicePracticePhase[] = ["recording", "assessing"];

/**
 * Posts to a block. Numbers 0 to 59 fill three blocks, of which only the first is treated as old,
 * since the last two are always laid out in full.
 */
const BLOCK_LENGTH = 20;
/** An hour of practice leaves hundreds of cards: those far above are not laid out with each new one. */
const OLD_BLOCK = "[contain-intrinsic-size:auto_200rem] [content-visibility:auto] *:animate-none";

/** By its number, so that a post stays in its block when another one leaves the chat. */
function inBlocks<Post extends { seq: number }>(posts: readonly Post[]) {
  const blocks = new Map<number, Post[]>();
  for (const post of posts) {
    // Number 19 falls into block 0 and number 20 into block 1. A block may hold fewer posts than
    // its length if numbers are absent.
    const key = Math.floor(post.seq / BLOCK_LENGTH);
    blocks.set(key, [...(blocks.get(key) ?? []), post]);
  }
  // A Map keeps the order in which keys were first set, so the blocks are in order only if the
  // posts come in sorted by `seq`.
  return [...blocks];
}

interface CoachChatProps {
  coach: Coach;
  sides: ReturnType<typeof useSideChats>;
  posts: readonly PagePost[];
  post: PostMessage;
  wallet: Pick<ReturnType<typeof useVoiceWallet>, "balance" | "expiresAt">;
}

/** All that is said and read aloud, in one chat. */
export function CoachChat({ coach, sides, posts, post, wallet }: CoachChatProps) {
  const { t } = useI18n();
  // `get` has to return the same object until the state changes, or React would see a new snapshot
  // at each render.
  const practice = useSyncExternalStore(coach.state.subscribe, coach.state.get);
  const take = useHeldTake(coach.take);
  const [isPlayerOn, setPlayerOn] = useState(false);
  // Only the page's posts are typed out; the coach's messages enter the timeline at once. Menus
  // that wait for `settled` stay away until the last post is there, so that nobody answers before
  // the question.
  const { visible, typing, settled } = useTranscriptReveal(posts);
  const { phase, messages, round } = practice;

  useLearningActivity({
    activityType: "voice",
    enabled: round !== null,
    sourceRef: "pronunciation",
  });

  // Without a side chat all four are undefined, and the source menu can take their place.
  const { choice, input, busy, children } = sides.shown ?? {};
  const isChoosing = CHOOSING.includes(phase);
  const isTaking = TAKING.includes(phase);
  // The foot's player and the reference phase both count as listening; the result is applied to
  // the current task card alone.
  const isMasked = shouldMaskLine({
    best: bestScoreOf(practice),
    recording: phase === "recording",
    listening: isPlayerOn || phase === "playing_reference",
  });
  // Both lists have to draw their `seq` from one common numbering. A post revealed late goes where
  // its number puts it, even above a message that is already in sight.
  const timeline = [...messages, ...visible].toSorted((a, b) => a.seq - b.seq);
  // Shared by the menu's button and the practice foot, so both ways out leave the coach first and
  // then post the same prompt.
  const lookAround = () => {
    coach.leave();
    post("system", t("chat.room.prompt"));
  };

  return (
    <Page width="task" fills="window">
      <CoachHeader {...practice} {...wallet} />
      <div className="flex min-h-0 flex-1 flex-col">
        <ChatScrollArea
          contentSignal={`${messages.length} ${visible.length} ${typing}`}
          followEpoch={practice.followEpoch}
        >
          {inBlocks(timeline).map(([key, block], index, { length }) => (
            <div key={key} className={cn("flex flex-col gap-3", index < length - 2 && OLD_BLOCK)}>
              {block.map((entry) => {
                if ("role" in entry) return <ChatMessageList key={entry.id} messages={[entry]} />;
                // Just the task of the running round gets the live phase and the mask. Earlier
                // cards get null, so they do not react as the practice moves on.
                const isCurrent = !isChoosing && entry.kind === "task" && entry.round === round;
                return (
                  <PracticeMessageView
                    key={entry.id}
                    message={entry}
                    coach={coach}
                    phase={isCurrent ? phase : null}
                    isMasked={isCurrent && isMasked}
                  />
                );
              })}
            </div>
          ))}
          <ChatMessageList messages={[]} typing={typing} />
          {children}
          {busy && <ChatBusyLine>{busy}</ChatBusyLine>}
          {choice && !busy && settled && <ChatOptionMenu {...choice} />}
          {isChoosing && !sides.shown && settled && <SourceMenu {...{ coach, sides, post }} />}
          {(READY_PHASES.includes(phase) || isTaking) && (
            // It keeps its room during a take, so that the text stays where the eyes are.
            <div className={cn(isTaking && "invisible")}>
              <ChatOptionMenu
                options={[{ key: "leave", label: t("chat.lookAround"), pinned: true }]}
                onSelect={lookAround}
              />
            </div>
          )}
        </ChatScrollArea>
        {input && (
          <BottomBar>
            <ChatComposer key={input.unsent} {...input} />
          </BottomBar>
        )}
        <PracticeFoot
          {...{ practice, coach, take }}
          onPlayingChange={setPlayerOn}
          onLookAround={lookAround}
        />
      </div>
      <CelebrationOverlay tier={practice.celebration} onDone={coach.endCelebration} />
    </Page>
  );
}
