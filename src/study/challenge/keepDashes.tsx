import { Fragment, type ReactNode } from "react";

/** Browsers break lines between the two hyphens of a dash. */
export const keepDashes = (text: string): ReactNode =>
  text.split(/(?=--)/).map((part) =>
    part.startsWith("--") ? (
      <Fragment key={part}>
        <span className="whitespace-nowrap">--</span>
        {part.slice(2)}
      </Fragment>
    ) : (
      part
    ),
  );
