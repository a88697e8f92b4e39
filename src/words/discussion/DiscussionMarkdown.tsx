import type { ComponentProps } from "react";
import ReactMarkdown from "react-markdown";
import { Link } from "react-router";
import { easeBold } from "@/ui/easeBold";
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

export function DiscussionMarkdown({ children }: { children: string | null | undefined }) {
  return (
    <div className="markdown">
      <ReactMarkdown
        skipHtml
        allowedElements={DISCUSSION_MARKDOWN_ELEMENTS}
        urlTransform={safeLink}
        components={{ a: DiscussionLink }}
      >
        {easeBold(children ?? "")}
      </ReactMarkdown>
    </div>
  );
}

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
