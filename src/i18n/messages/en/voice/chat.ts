export const chat = {
  "chat.lookAround": "Something else",
  "chat.options.firstPage": "Back to the first ({{page}}/{{total}})",
  "chat.options.nextPage": "More ({{page}}/{{total}})",
  "chat.room.prompt": "What would you like to practice now?",
  "chat.typing": "Typing…",
};
