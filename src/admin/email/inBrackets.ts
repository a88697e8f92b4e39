/** An id behind a message; nothing when there is none. */
export const inBrackets = (text: string) => (text ? `（${text}）` : "");
