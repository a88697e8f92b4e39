import { useMutation } from "@tanstack/react-query";
import { useCallback, useRef, useState } from "react";
import { NoAnswerError, startDeadline, WRITE_DEADLINE_MS } from "@/api/deadline";
import type { Write } from "@/api/write";
import { say } from "@/platform/say";
import { useIsShown } from "@/ui/useIsShown";
import { noAnswerText } from "./noAnswerText";
import { isTransportFailure, readableMessage } from "./readableMessage";

/** Stands in for an answer that has not come in time. It may still come, and counts then. */
const OVERDUE = new NoAnswerError();

/** One press and what it has sent. */
interface Attempt {
  isOverdue: boolean;
  stopWaiting?: () => void;
}

interface Outcome<Input, Output> {
  /** Said when it has worked, also to someone who has gone on to another page. */
  done?: string | ((output: Output, input: Input) => string | null);
  /**
   * Said when it has failed: the text for want of a better one, or a rule that makes one. Without it
   * nothing is said.
   */
  failed?: string | ((error: Error, input: Input) => string);
  /** A form shows the text of a failure by itself, from `problem`, in place of a toast. */
  inline?: boolean;
  /** What follows on the screen, such as closing a dialog. Not when the screen has gone. */
  onDone?: (output: Output, input: Input) => void;
  /**
   * The same, but not before the screen shows the change: for an editor whose next press begins with
   * what is shown, and would take back what has just been saved.
   */
  onReread?: (output: Output, input: Input) => void;
  /** Deals with a failure in another way and says so with true, such as an offer to upgrade. */
  onFailed?: (error: Error, input: Input) => boolean;
  /** What the console is told about a failure, before the error itself. */
  log?: string;
  /** For the few places where each press is a call of its own, even before the last one is over. */
  overlapping?: boolean;
}

/** The one way to write: busy at once, one request for one press, one word about its outcome. */
export function useAction<Input, Output>(
  write: Write<Input, Output>,
  outcome: Outcome<Input, Output> = {},
) {
  const { done, failed, inline = false, onDone, onReread, onFailed, log } = outcome;
  const { overlapping = false } = outcome;
  const [failure, setFailure] = useState<{ error: Error; input: Input } | null>(null);
  // The state shows only after a render, and two presses may come before one.
  const running = useRef(false);
  const latest = useRef<Attempt | null>(null);
  const [isGivenUp, setGivenUp] = useState(false);
  const isShown = useIsShown();

  const failureText = (error: Error, input: Input) => {
    if (error === OVERDUE) return noAnswerText();
    return typeof failed === "function"
      ? failed(error, input)
      : readableMessage(error, failed ?? "");
  };

  const follow = (step: () => void) => {
    try {
      step();
    } catch (error) {
      // Passed on, it would be told as a failure, and people would send again what has been saved.
      console.error("What follows a write has failed:", error);
    }
  };

  /** An answer that was given up may come after the next press. The screen is about that one then. */
  const isNewest = (attempt?: Attempt) => overlapping || attempt === latest.current;

  const { mutate, isPending, variables, data } = useMutation({
    ...write,
    onMutate: (input, context) => {
      const attempt: Attempt = { isOverdue: false };
      latest.current = attempt;
      if (write.meta?.isUnhurried) return attempt;
      attempt.stopWaiting = startDeadline(WRITE_DEADLINE_MS, () => {
        attempt.isOverdue = true;
        if (attempt === latest.current) {
          running.current = false;
          setGivenUp(true);
        }
        // Its options are those of the last render.
        const sent = context.client
          .getMutationCache()
          .find({ predicate: ({ state }) => state.context === attempt });
        void sent?.options.onError?.(OVERDUE, input, attempt, context);
        void write.onSettled?.(undefined, OVERDUE, input, undefined, context);
      });
      return attempt;
    },
    onSuccess: (output, input, attempt) =>
      follow(() => {
        attempt.stopWaiting?.();
        const text = typeof done === "function" ? done(output, input) : done;
        if (text) void say("success", text);
        if (!isNewest(attempt)) return;
        if (attempt.isOverdue) setFailure(null);
        if (isShown.current) onDone?.(output, input);
      }),
    onError: (error, input, attempt) => {
      attempt?.stopWaiting?.();
      if (log) console.error(log, error);
      // That a late answer will not come at all is no news.
      const isKnown = attempt?.isOverdue && error !== OVERDUE && isTransportFailure(error);
      if (isKnown || !isNewest(attempt)) return;
      if (onFailed?.(error, input) || failed === undefined) return;
      setFailure({ error, input });
      if (!inline || !isShown.current) void say("error", failureText(error, input));
    },
    onSettled: async (...settled) => {
      try {
        const [output, error, input, attempt, context] = settled;
        await write.onSettled?.(output, error, input, undefined, context);
        if (error || !isShown.current || !isNewest(attempt)) return;
        follow(() => onReread?.(output as Output, input));
      } finally {
        if (isNewest(settled[3])) running.current = false;
      }
    },
  });

  /** The same function for the screen's whole life. */
  const run = useCallback(
    (input: Input) => {
      if (running.current && !overlapping) return;
      running.current = true;
      latest.current = null;
      setFailure(null);
      setGivenUp(false);
      mutate(input);
    },
    [mutate, overlapping],
  );

  const isBusy = isPending && !isGivenUp;
  return {
    run,
    busy: isBusy,
    /** What it is busy with, to mark one row of many. */
    busyWith: isBusy ? variables : undefined,
    /** What the last run has brought. */
    result: data,
    /** Why the last run has failed, in the page's present language. */
    problem: failure && failureText(failure.error, failure.input),
    forgetProblem: () => setFailure(null),
  };
}
