import type { KeyboardEvent } from "react";

/**
 * With an input method, Enter takes the proposed characters and Escape drops them. Safari says so by the
 * key code alone.
 */
export const isComposing = ({ nativeEvent }: KeyboardEvent): boolean =>
  nativeEvent.isComposing || nativeEvent.keyCode === 229;
