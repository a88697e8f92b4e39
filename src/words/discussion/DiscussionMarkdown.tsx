import { memo, type ComponentProps } from "react";
import ReactMarkdown from "react-markdown";
import { Link } from "react-router";
import { easeBold } from "@/ui/easeBold";
import { ErrorBoundary } from "@/ui/ErrorBoundary";
import { safeLink } from "@/ui/safeLink";

/** Any other element is dropped together with its content. */
const DISCUSSION_MARKDOWN_ELEMENTS = [
  "p",
  "br",
  "strong",
  "em",
  "ol",
  "ul",
  "li",
  "blockquote",
  "code",
  "pre",
  "a",
];

/** Longer than anyone writes. Over a hundred thousand marks in a row the page would stand still for a minute. */
const MAX_LENGTH = 10_000;
/** Deeper than anyone quotes. A browser takes minutes over thousands of boxes within each other. */
const MAX_DEPTH = 10;
/** The marks of quotes and lists that a line begins with. */
const MARKS = /^(?:[ \t]*(?:>|(?:[-+*]|\d{1,9}[.)])(?=[ \t]|$)))+/gm;

/** Each mark opens a box. Every two blanks before one stand for a list that an earlier line opened. */
const isTooDeep = (markdown: string): boolean =>
  (markdown.match(MARKS) ?? []).some(
    (marks) => (marks.replaceAll("\t", "    ").match(/ {2}|[^ \d]/g) ?? []).length > MAX_DEPTH,
  );

interface DiscussionMarkdownProps {
  children: string | null | undefined;
}

/** Remembered, since the list around it grows while its texts take long to draw. */
export const DiscussionMarkdown = memo(function DiscussionMarkdown({
  children,
}: DiscussionMarkdownProps) {
  if (children && (children.length > MAX_LENGTH || isTooDeep(children))) {
    return <p className="wrap-anywhere whitespace-pre-wrap">{children}</p>;
  }
  return (
    <div className="markdown">
      {/* Anyone may have written it. */}
      <ErrorBoundary>
        <ReactMarkdown
          skipHtml
          allowedElements={DISCUSSION_MARKDOWN_ELEMENTS}
          urlTransform={safeLink}
          components={{ a: DiscussionLink }}
        >
          {easeBold(children ?? "")}
        </ReactMarkdown>
      </ErrorBoundary>
    </div>
  );
});

function DiscussionLink({ href = "", children }: ComponentProps<"a">) {
  if (href.startsWith("/")) return <Link to={href}>{children}</Link>;
  if (/^https?:\/\//i.test(href)) {
    return (
      <a href={href} target="_blank" rel="noopener noreferrer">
        {children}
      </a>
    );
  }
  return (
    // An empty address, left by an unsafe one, would load the page anew and drop what it holds.
    <a href={href} onClick={href ? undefined : (event) => event.preventDefault()}>
      {children}
    </a>
  );
}
