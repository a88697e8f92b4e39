import type { ChatChoice, PostMessage } from "./chatTypes";

/** Shows each pick as the learner's own message, before it takes effect. */
export const withChoiceEcho = (choice: ChatChoice | null, post: PostMessage): ChatChoice | null =>
  choice && {
    ...choice,
    onSelect: (option) => {
      post("user", option.label);
      choice.onSelect(option);
    },
  };
