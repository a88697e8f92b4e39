import { Fragment } from "react";

/**
 * A code or an address that takes two lines where a table needs the room: between its parts, and not
 * within a word. Copied, it is still in one piece.
 */
export const Breakable = ({ text }: { text: string | null | undefined }) =>
  (text ?? "").split(/(?=[@_])/).map((part, index) => (
    // oxlint-disable-next-line react/no-array-index-key
    <Fragment key={index}>
      {index > 0 && <wbr />}
      {part}
    </Fragment>
  ));
