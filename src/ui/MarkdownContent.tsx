import type { ComponentProps } from "react";
import ReactMarkdown from "react-markdown";
import { Link } from "react-router";
import { easeBold } from "./easeBold";
import { safeLink } from "./safeLink";

export interface MarkdownContentProps {
  children: string;
  /** The only elements to produce; others go together with their content. */
  allowedElements?: readonly string[];
}

export function MarkdownContent({ children, allowedElements }: MarkdownContentProps) {
  return (
    <ReactMarkdown
      skipHtml
      allowedElements={allowedElements}
      urlTransform={safeLink}
      components={{ a: MarkdownLink }}
    >
      {easeBold(children)}
    </ReactMarkdown>
  );
}

function MarkdownLink({ href = "", children }: ComponentProps<"a">) {
  if (href.startsWith("/")) return <Link to={href}>{children}</Link>;
  const outside = /^https?:/i.test(href);
  return (
    <a href={href || undefined} {...(outside && { target: "_blank", rel: "noopener noreferrer" })}>
      {children}
    </a>
  );
}
