import { Fragment } from "react";
import { cn } from "@/ui/cn";

const emphasize = (text: string) =>
  text.split(/\*\*(.+?)\*\*/).map((part, index) => {
    const key = `${index} ${part}`;
    return index % 2 === 0 ? (
      <Fragment key={key}>{part}</Fragment>
    ) : (
      <strong key={key} className="font-word text-primary">
        {part}
      </strong>
    );
  });

/**
 * A question's text without the weight of the markdown library: its word, marked as **word**, stands
 * out, a sentence after ">" is set apart, and the lines stay as they are.
 */
export function QuestionStem({ text, className }: { text: string; className?: string }) {
  const parts = text.trim().split(/\n{2,}/);
  return (
    <div className={cn("flex flex-col gap-3 whitespace-pre-line", className)}>
      {parts.map((part, index) =>
        part.startsWith(">") ? (
          <blockquote
            key={`${index} ${part}`}
            className="border-l-2 border-primary/40 pl-3.5 font-word font-normal"
          >
            {emphasize(part.replace(/^> ?/gm, ""))}
          </blockquote>
        ) : (
          <p key={`${index} ${part}`}>{emphasize(part)}</p>
        ),
      )}
    </div>
  );
}
