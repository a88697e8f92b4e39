/** A speaker's role, English and Chinese. */
type Line = readonly [role: string, english: string, chinese: string];

interface SceneText {
  title_en: string;
  title_zh: string;
  lines: readonly Line[];
}

export const RESTAURANT: readonly SceneText[] = [
  {
    title_en: "Order for two",
    title_zh: "两个人点菜",
    lines: [
      ["Waiter", "Good evening. Are you ready to order?", "晚上好，可以点菜了吗？"],
      ["Guest", "Almost. What would you recommend?", "快了。您有什么推荐？"],
      ["Waiter", "The fish is fresh today.", "今天的鱼很新鲜。"],
      ["Friend", "I had it last week. It was lovely.", "我上周吃过，很不错。"],
      ["Guest", "Then we'll both have the fish, please.", "那我们两个都要鱼。"],
    ],
  },
  {
    title_en: "Ask for a table",
    title_zh: "要一张桌子",
    lines: [
      ["Guest", "Hello. Do you have a table by the window?", "你好，有靠窗的桌子吗？"],
      ["Waiter", "In about ten minutes. Would you like to wait?", "大约十分钟后有。您愿意等吗？"],
      ["Guest", "Yes, that's fine.", "好的，没问题。"],
    ],
  },
  {
    title_en: "Something you can't eat",
    title_zh: "说明忌口",
    lines: [
      ["Guest", "Is there any milk in this soup?", "这个汤里有牛奶吗？"],
      ["Waiter", "A little. I can bring you another one.", "有一点。我可以给您换一个。"],
      ["Guest", "That would be great, thank you.", "太好了，谢谢。"],
    ],
  },
  {
    title_en: "The wrong dish",
    title_zh: "上错菜了",
    lines: [
      ["Guest", "Excuse me, I think this is not what I ordered.", "不好意思，这好像不是我点的。"],
      ["Waiter", "I'm so sorry. I'll change it right away.", "非常抱歉，我马上换。"],
    ],
  },
  {
    title_en: "Ask for the bill",
    title_zh: "买单",
    lines: [
      ["Guest", "Could we have the bill, please?", "麻烦买单。"],
      ["Waiter", "Of course. Together or separately?", "好的。一起付还是分开付？"],
      ["Guest", "Together, please.", "一起付。"],
    ],
  },
  {
    title_en: "Take it home",
    title_zh: "打包带走",
    lines: [
      ["Guest", "Could you pack the rest for us?", "剩下的可以打包吗？"],
      ["Waiter", "Sure. I'll get you a box.", "当然，我去拿盒子。"],
    ],
  },
  {
    title_en: "Book by phone",
    title_zh: "打电话订位",
    lines: [
      ["Guest", "I'd like to book a table for Friday evening.", "我想订星期五晚上的位子。"],
      ["Waiter", "For how many people?", "一共几位？"],
      ["Guest", "Four, at seven o'clock.", "四位，七点钟。"],
    ],
  },
];

export const OFFICE: readonly SceneText[] = [
  {
    title_en: "Running late",
    title_zh: "要迟到了",
    lines: [
      ["Colleague", "Morning! The meeting starts in five minutes.", "早！会议还有五分钟开始。"],
      [
        "Manager",
        "My train was late. Could you begin without me?",
        "我的火车晚点了，你们先开始好吗？",
      ],
      ["Colleague", "Of course. I'll save you a seat.", "当然，我给你留个座位。"],
    ],
  },
];
