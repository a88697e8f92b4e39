/**
 * Simplified Chinese text for the chat room prompt and its paged options.
 */
export const chat = {
  "chat.lookAround": "看看别的",
  "chat.options.firstPage": "回到第一页（{{page}}/{{total}}）",
  "chat.options.nextPage": "更多（{{page}}/{{total}}）",
  "chat.room.prompt": "接下来想练什么？",
  "chat.typing": "正在输入…",
};
