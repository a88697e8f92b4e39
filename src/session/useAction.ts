import { useMutation } from "@tanstack/react-query";
import { useCallback, useRef, useState } from "react";
import type { Write } from "@/api/write";
import { say } from "@/platform/say";
import { useIsShown } from "@/ui/useIsShown";
import { readableMessage } from "./readableMessage";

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
  const isShown = useIsShown();

  const failureText = (error: Error, input: Input) =>
    typeof failed === "function" ? failed(error, input) : readableMessage(error, failed ?? "");

  const follow = (step: () => void) => {
    try {
      step();
    } catch (error) {
      // Passed on, it would be told as a failure, and people would send again what has been saved.
      console.error("What follows a write has failed:", error);
    }
  };

  const { mutate, isPending, variables, data } = useMutation({
    ...write,
    onSuccess: (output, input) =>
      follow(() => {
        const text = typeof done === "function" ? done(output, input) : done;
        if (text) void say("success", text);
        if (isShown.current) onDone?.(output, input);
      }),
    onError: (error, input) => {
      if (log) console.error(log, error);
      if (onFailed?.(error, input) || failed === undefined) return;
      setFailure({ error, input });
      if (!inline || !isShown.current) void say("error", failureText(error, input));
    },
    onSettled: async (...settled) => {
      try {
        await write.onSettled?.(...settled);
        const [output, error, input] = settled;
        if (!error && isShown.current) follow(() => onReread?.(output as Output, input));
      } finally {
        running.current = false;
      }
    },
  });

  /** The same function for the screen's whole life. */
  const run = useCallback(
    (input: Input) => {
      if (running.current && !overlapping) return;
      running.current = true;
      setFailure(null);
      mutate(input);
    },
    [mutate, overlapping],
  );

  return {
    run,
    busy: isPending,
    /** What it is busy with, to mark one row of many. */
    busyWith: isPending ? variables : undefined,
    /** What the last run has brought. */
    result: data,
    /** Why the last run has failed, in the page's present language. */
    problem: failure && failureText(failure.error, failure.input),
    forgetProblem: () => setFailure(null),
  };
}
