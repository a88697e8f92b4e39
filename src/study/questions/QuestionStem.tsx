import { Fragment, lazy, Suspense } from "react";
import { cn } from "@/ui/cn";

const emphasize = (text: string) =>
  text.split(/\*\*(.+?)\*\*/).map((part, index) => {
    const Mark = index % 2 === 0 ? Fragment : "strong";
    return <Mark key={`${index} ${part}`}>{part}</Mark>;
  });

/** Paragraphs, quotations and **bold** words, without a library. */
function PlainStem({ children }: { children: string }) {
  const parts = children
    .trim()
    // A quotation needs no blank line before it.
    .replace(/^([^>\n].*)\n(?=>)/gm, "$1\n\n")
    .split(/\n{2,}/);
  return (
    <>
      {parts.map((part, index) => {
        const text = <p key={`${index} ${part}`}>{emphasize(part.replace(/^> ?/gm, ""))}</p>;
        return part.startsWith(">") ? <blockquote key={text.key}>{text}</blockquote> : text;
      })}
    </>
  );
}

/** Headings, emphasis, code, links and entities. A word in angle brackets is text. */
const OTHER_MARKS = /^#{1,6} |[*`]|\]\(|&#?\w+;/im;

const MarkdownStem = lazy(() =>
  import("@/ui/MarkdownContent").then(
    (module) => ({ default: module.MarkdownContent }),
    () => ({ default: PlainStem }),
  ),
);

interface QuestionStemProps {
  text: string;
  className?: string;
}

/**
 * What a question asks. It is markdown, yet hardly any question marks more than its word and a
 * sentence; only another one waits for the library.
 */
export function QuestionStem({ text, className }: QuestionStemProps) {
  const plain = <PlainStem>{text}</PlainStem>;
  const hasOtherMarks = OTHER_MARKS.test(text.replaceAll("**", ""));
  return (
    <div
      className={cn(
        "markdown [&_blockquote]:border-primary/40 [&_blockquote]:font-word [&_blockquote]:font-normal [&_blockquote]:text-inherit [&_strong]:font-word [&_strong]:text-primary",
        className,
      )}
    >
      {hasOtherMarks ? (
        <Suspense fallback={plain}>
          <MarkdownStem>{text}</MarkdownStem>
        </Suspense>
      ) : (
        plain
      )}
    </div>
  );
}
