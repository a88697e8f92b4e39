import { cn } from "@/ui/cn";
import { Markdown } from "@/ui/Markdown";

interface ExplanationTextProps {
  /** Empty while the AI is writing: what renders the text then arrives before it. */
  text: string;
  className?: string;
}

/** What the AI says about an answer. */
export function ExplanationText({ text, className }: ExplanationTextProps) {
  return <Markdown className={cn(className, !text && "hidden")}>{text}</Markdown>;
}
