/**
 * Supplies chat prompts and paging labels; page 2 of 3 reads "更多（2/3）".
 */
export const chat = {
  "chat.lookAround": "看看別的",
  "chat.options.firstPage": "回到第一頁（{{page}}/{{total}}）",
  "chat.options.nextPage": "更多（{{page}}/{{total}}）",
  "chat.room.prompt": "接下來想練什麼？",
  "chat.typing": "正在輸入…",
};
