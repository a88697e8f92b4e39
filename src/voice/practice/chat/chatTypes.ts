import type { ReactNode } from "react";

export interface ChatTranscriptMessage {
  /** Unique within the transcript. */
  id: string;
  role: "user" | "system";
  text: string;
}

/** Adds a message to the transcript of the page that shows the chat. */
export type PostMessage = (role: ChatTranscriptMessage["role"], text: string) => void;

export interface ChatOption {
  key: string;
  label: string;
  /** On every page of the menu, at its end. */
  pinned?: boolean;
  /** The next step, where the others lead aside. */
  isNext?: boolean;
  disabled?: boolean;
}

/** What can be answered by a press. */
export interface ChatChoice {
  prompt?: string;
  options: readonly ChatOption[];
  onSelect: (option: ChatOption) => void;
  footer?: ReactNode;
}

/** What can be answered in one's own words. */
export interface ChatInput {
  placeholder: string;
  hint?: string | undefined;
  pending: boolean;
  /** What is in the box at first: words that have not got through, to be sent again. */
  unsent?: string | undefined;
  /** Gets the trimmed text. */
  onSubmit: (text: string) => void;
}
