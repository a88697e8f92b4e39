import type { ScriptLine } from "../assessment/ScriptLineList";

/** A line that is read aloud, and scored. */
export interface ReadingLine extends ScriptLine {
  /** In its text, from 1. */
  position: number;
  /** The best score so far; 0 before there is one. */
  best: number;
}

/** What stands there may be a number or a sign; this is how it is said. */
export const spokenTextOf = ({ spokenText, primary }: ReadingLine): string => spokenText || primary;

export const lineAfter = <Line extends ReadingLine>(
  lines: readonly Line[],
  line: ReadingLine | undefined,
): Line | undefined => line && lines.find(({ position }) => position > line.position);
