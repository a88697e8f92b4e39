/** Asks for the reason that an action needs. Null when it was not given: then nothing is sent. */
export const askReason = (question: string): string | null =>
  window.prompt(question)?.trim() || null;
