export const chat = {
  "chat.lookAround": "",
  "chat.options.firstPage": "",
  "chat.options.nextPage": "",
  "chat.room.prompt": "",
  "chat.typing": "",
};
