import type { MouseEvent } from "react";

/** For what would be done twice by a double click, even when the first press is over in no time. */
export const onSinglePress = (act: () => void) => (event: MouseEvent) => {
  if (event.detail < 2) act();
};
