/** English and Chinese, a line for each sentence. */
type Lines = readonly (readonly [english: string, chinese: string])[];

/** The first seven make a short passage, all of them a long one of more than 200 words. */
export const PASSAGE_LINES: Lines = [
  ["On Saturday morning the van arrived an hour early.", "星期六早上，货车提前一个小时到了。"],
  ["Half of our things were still on the floor.", "我们一半的东西还摊在地上。"],
  [
    "My neighbour saw us from her window and came down with two empty boxes.",
    "邻居从窗口看见我们，带着两个空箱子下来了。",
  ],
  ["She packed the kitchen while I carried the books.", "她收拾厨房，我搬书。"],
  ["By noon the old flat was quiet and strangely large.", "到了中午，旧房子安静下来，显得格外大。"],
  [
    "I left the keys on the shelf and closed the door slowly.",
    "我把钥匙放在架子上，慢慢关上了门。",
  ],
  [
    "That evening we ate noodles on the floor of our new home.",
    "那天晚上，我们坐在新家的地板上吃面条。",
  ],
  [
    "The next day I woke up because the light came from the wrong side.",
    "第二天我醒过来，因为光是从另一边照进来的。",
  ],
  [
    "There were no curtains yet, and the street below was already full of voices.",
    "窗帘还没有装，楼下的街上已经满是人声。",
  ],
  [
    "I looked for the coffee in four boxes and found it in the one marked winter clothes.",
    "我翻了四个箱子找咖啡，最后在写着“冬衣”的那个里找到了。",
  ],
  [
    "Somebody knocked, and a small boy asked whether we had a cat.",
    "有人敲门，一个小男孩问我们有没有猫。",
  ],
  [
    "We did not, but he stayed anyway and told us everything about the house.",
    "我们没有猫，但他还是留下来，把这栋楼的事全告诉了我们。",
  ],
  [
    "The lift stops between floors when it rains, and the man on the third floor plays the violin.",
    "一下雨，电梯就会停在两层楼之间；三楼的那位先生会拉小提琴。",
  ],
  [
    "In the afternoon I carried the last empty boxes down to the yard.",
    "下午，我把最后几个空箱子搬到了院子里。",
  ],
  [
    "An old woman was watering her tomatoes there and gave me three of them.",
    "一位老太太正在那里给番茄浇水，送了我三个。",
  ],
  [
    "They were still warm from the sun, and I ate one on the stairs.",
    "番茄晒得还是暖的，我在楼梯上就吃了一个。",
  ],
  [
    "When I opened our door again, it smelled of coffee, dust and fresh paint.",
    "我再打开家门时，闻到了咖啡、灰尘和新油漆的味道。",
  ],
  ["For the first time it felt as if we really lived there.", "我第一次觉得，我们真的住在这里了。"],
];

interface Scene {
  title_en: string;
  title_zh: string;
  /** Empty for one that has none. */
  description_zh: string;
  /** The two speakers take turns. */
  lines: Lines;
}

export const SPEAKERS = ["Customer", "Assistant"] as const;

export const SCENES: readonly Scene[] = [
  {
    title_en: "Say what is wrong",
    title_zh: "说清楚哪里坏了",
    description_zh: "你刚走到柜台，向店员说明买的手机出了什么问题。",
    lines: [
      ["Hello. I bought this phone here last week.", "你好，我上周在这里买了这部手机。"],
      ["I see. What seems to be the problem?", "好的，是哪里有问题呢？"],
      ["The screen goes black whenever I make a call.", "我一打电话，屏幕就黑了。"],
      ["That shouldn't happen. May I have a look?", "不应该这样。我可以看一下吗？"],
    ],
  },
  {
    title_en: "Ask for your money back",
    title_zh: "要求退款",
    description_zh: "店员想给你换一部，你更想退钱。",
    lines: [
      ["I'd rather have my money back, please.", "我更希望退款。"],
      ["Do you still have the receipt?", "您还有收据吗？"],
      ["Yes, it's in the box with the charger.", "有，和充电器一起放在盒子里。"],
      ["Perfect. It will take about three days.", "太好了，大约需要三天。"],
    ],
  },
  {
    title_en: "Say goodbye on good terms",
    title_zh: "客气地道别",
    description_zh: "",
    lines: [
      ["Thank you for being so quick about it.", "谢谢你处理得这么快。"],
      ["You're welcome. Sorry about the trouble.", "不客气，给您添麻烦了。"],
    ],
  },
];
