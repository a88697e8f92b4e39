/** As the `ref` of something that a press brings up: it may lie behind the buttons of a phone. */
export const scrollToNew = (element: HTMLElement | null): void =>
  element?.scrollIntoView({ block: "nearest", behavior: "smooth" });
