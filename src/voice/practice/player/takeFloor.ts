let endLast: () => void = () => undefined;

/** One model voice at a time: whoever begins to speak ends the one before, with `end`. */
export function takeFloor(end: () => void): void {
  const endOther = endLast;
  endLast = end;
  if (endOther !== end) endOther();
}

/** So that none of them is heard in a take. */
export const silenceVoices = (): void => takeFloor(() => undefined);
