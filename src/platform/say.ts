/** Every page has this file, also the first ones that a stranger sees; toasts come later. */
export const say = async (kind: "success" | "error", text: string): Promise<void> => {
  (await import("sonner")).toast[kind](text);
};
