/** Written as `parseWords` reads it. */
export const moreWords = `
reflect | rɪˈflekt | gk cet4 cet6 ky | 4 1 1111 1094 | d:reflected/p:reflected/i:reflecting/3:reflects
v 40 反映 = to show what something is like
> The book reflects life in the north. = 这本书反映了北方的生活。
v 30 反射；映出 = to send back light or an image
v 30 深思 = to think carefully

refuse | rɪˈfjuːz | gk cet4 ky | 4 1 925 1245 | d:refused/p:refused/i:refusing/3:refuses
v 90 拒绝 = to say that you will not do or take something
> The dog refused to leave the car. = 那只狗不肯下车。
n 10 垃圾 = things that have been thrown away

regret | rɪˈɡret | gk cet4 ky | 3 1 2903 3490 | d:regretted/p:regretted/i:regretting/3:regrets/s:regrets
v 65 后悔；遗憾 = to be sorry about something you did or did not do
> I regret selling my old bicycle. = 我后悔卖掉了旧自行车。
n 35 懊悔；遗憾 = a sad feeling about something past

release | rɪˈliːs | gk cet4 cet6 ky | 4 1 1163 1009 | d:released/p:released/i:releasing/3:releases/s:releases
v 60 释放；发布 = to let go, or to make something public
> They released the birds after a week. = 一周后他们放飞了那些鸟。
n 40 释放；发行 = the act of letting go or making public

rely | rɪˈlaɪ | gk cet4 ky | 3 1 2285 1867 | d:relied/p:relied/i:relying/3:relies
v 100 依靠；信赖 = to need or trust someone or something
> You can rely on her advice. = 你可以信赖她的建议。

remind | rɪˈmaɪnd | gk cet4 ky | 3 1 1867 1467 | d:reminded/p:reminded/i:reminding/3:reminds
v 60 提醒 = to help someone remember something
> Please remind me to call my aunt. = 请提醒我给姑姑打电话。
v 40 使想起 = to make someone think of another person or thing

request | rɪˈkwest | gk cet4 ky | 3 1 1536 1719 | d:requested/p:requested/i:requesting/3:requests/s:requests
n 60 请求；要求 = the act of asking for something politely
> The band played a song at her request. = 应她的请求，乐队演奏了一首歌。
v 40 请求 = to ask for something politely

resource | rɪˈsɔːs | gk cet4 ky | 4 1 793 727 | s:resources
n 85 资源 = something useful that a place or person has
> Water is the most important resource of the region. = 水是该地区最重要的资源。
n 15 应变能力 = skill in finding a way out

respond | rɪˈspɒnd | gk cet4 ky | 4 1 1661 1176 | d:responded/p:responded/i:responding/3:responds
v 70 回答；回应 = to say or do something as an answer
> He responded to my message at once. = 他马上回复了我的消息。
v 30 有反应；好转 = to react well to a treatment

reveal | rɪˈviːl | gk cet4 cet6 ky | 4 1 1137 1089 | d:revealed/p:revealed/i:revealing/3:reveals
v 65 透露；揭示 = to tell something that was secret
> She never revealed the name of her source. = 她从未透露消息来源的名字。
v 35 显露 = to show something that was covered

reward | rɪˈwɔːd | gk cet4 ky | 3 1 2679 2497 | d:rewarded/p:rewarded/i:rewarding/3:rewards/s:rewards
n 65 奖励；回报 = something good that you get for what you did
> The reward for the work was a free day. = 这项工作的奖励是放假一天。
v 35 奖励 = to give someone something for good work

scarce | skeəs | cet4 cet6 ky toefl ielts | 2 0 5209 5602 | r:scarcer/t:scarcest
adj 90 稀缺的；不足的 = hard to get because there is so little
> Fresh fruit is scarce in winter. = 冬天新鲜水果很稀缺。
adv 10 几乎不 = almost not

settle | ˈsetl | gk cet4 cet6 ky | 3 1 1533 1486 | d:settled/p:settled/i:settling/3:settles
v 45 解决；结束 = to end an argument or decide a question
> They settled the matter over dinner. = 他们吃饭时把事情谈妥了。
v 40 定居 = to go to a place and stay to live there
v 15 平静下来 = to become quiet and still

severe | sɪˈvɪə | gk cet4 cet6 ky | 3 1 1873 1943 | r:severer/t:severest
adj 70 严重的；剧烈的 = very bad or very strong
> He had a severe headache. = 他头痛得厉害。
adj 30 严厉的 = strict and without kindness

silence | ˈsaɪləns | gk cet4 ky | 3 1 1526 1725 | d:silenced/p:silenced/i:silencing/3:silences/s:silences
n 90 寂静；沉默 = a time without any sound or talk
> There was a long silence after his question. = 他提问后是长时间的沉默。
v 10 使安静 = to stop someone from speaking

solution | səˈluːʃn | gk cet4 ky | 4 1 1089 1129 | s:solutions
n 80 解决办法；答案 = a way to end a problem
> We found a simple solution. = 我们找到了一个简单的解决办法。
n 20 溶液 = a liquid in which something has been mixed

spread | spred | gk cet4 ky | 4 1 1352 1313 | d:spread/p:spread/i:spreading/3:spreads/s:spreads
v 65 传播；扩散 = to reach more and more people or places
> The news spread through the village. = 消息传遍了全村。
v 20 铺开；涂抹 = to open something out, or to cover with a thin layer
n 15 蔓延；范围 = the growth of something over an area

steady | ˈstedi | gk cet4 ky | 3 1 2503 2700 | r:steadier/t:steadiest/3:steadies
adj 80 稳定的；平稳的 = not changing much or moving about
> She drove at a steady speed. = 她匀速驾驶。
v 20 使稳定 = to stop something from shaking

struggle | ˈstrʌɡl | gk cet4 ky | 3 1 1710 1215 | d:struggled/p:struggled/i:struggling/3:struggles/s:struggles
v 55 奋斗；挣扎 = to try very hard to do something difficult
> He struggled to open the heavy door. = 他费力地打开那扇沉重的门。
n 45 斗争；努力 = a long and hard attempt

sufficient | səˈfɪʃnt | cet4 cet6 ky | 3 1 1391 2512 |
adj 100 足够的；充分的 = as much as you need
> Is there sufficient time for a walk? = 有足够的时间散步吗？

support | səˈpɔːt | gk cet4 ky | 4 1 310 333 | d:supported/p:supported/i:supporting/3:supports/s:supports
v 50 支持；支撑 = to help, to agree with, or to hold up
> My parents supported my plan. = 父母支持我的计划。
n 50 支持；支撑物 = help, or something that holds another thing up

surround | səˈraʊnd | gk cet4 ky | 3 1 2243 1800 | d:surrounded/p:surrounded/i:surrounding/3:surrounds
v 100 环绕；包围 = to be or go on every side of something
> Tall trees surround the house. = 房子被高大的树木环绕。

survive | səˈvaɪv | gk cet4 ky | 4 1 1419 1219 | d:survived/p:survived/i:surviving/3:survives
v 80 幸存；活下来 = to stay alive after a danger
> Few plants survive such a cold winter. = 很少有植物能熬过这么冷的冬天。
v 20 比…活得长 = to live longer than someone

suspect | səˈspekt | gk cet4 cet6 ky | 3 1 1826 1547 | d:suspected/p:suspected/i:suspecting/3:suspects/s:suspects
v 65 怀疑；猜想 = to think that something is probably true
> I suspect that it will rain. = 我猜会下雨。
n 30 嫌疑人 = a person who may have broken the law
adj 5 可疑的 = that cannot be trusted

temporary | ˈtemprəri | gk cet4 cet6 ky | 3 1 2094 2797 |
adj 100 临时的；暂时的 = lasting only for a short time
> He found a temporary job at the port. = 他在港口找到了一份临时工作。

tendency | ˈtendənsi | cet4 cet6 ky | 3 1 2130 2716 | s:tendencies
n 100 趋势；倾向 = the way something usually goes or someone usually acts
> Prices show a tendency to rise in spring. = 价格在春天有上涨的趋势。

threaten | ˈθretn | gk cet4 ky | 3 1 1697 1599 | d:threatened/p:threatened/i:threatening/3:threatens
v 65 威胁 = to say that you will hurt someone
> The man threatened to call the police. = 那人威胁说要报警。
v 35 危及；预示 = to be a danger to something

tradition | trəˈdɪʃn | gk cet4 ky | 4 1 1362 1161 | s:traditions
n 100 传统 = something that people have done for a very long time
> It is a tradition to eat dumplings together. = 一起吃饺子是一种传统。

transfer | trænsˈfɜː | gk cet4 cet6 ky | 3 1 1304 1785 | d:transferred/p:transferred/i:transferring/3:transfers/s:transfers
v 60 转移；调动 = to move from one place to another
> She was transferred to another office. = 她被调到了另一个办公室。
n 40 转让；转账 = the act of moving something or money

treasure | ˈtreʒə | gk cet4 | 3 0 4514 4010 | d:treasured/p:treasured/i:treasuring/3:treasures/s:treasures
n 75 财宝；珍品 = gold, jewels or something of great worth
> The children looked for treasure in the garden. = 孩子们在花园里寻宝。
v 25 珍视 = to love something and keep it with care

typical | ˈtɪpɪkl | gk cet4 ky | 4 1 1616 1815 |
adj 100 典型的 = like most others of its kind
> This is a typical house of the region. = 这是该地区典型的房子。

unique | juˈniːk | gk cet4 cet6 ky | 3 1 2169 1535 |
adj 100 独特的；唯一的 = being the only one of its kind
> Every snowflake is unique. = 每片雪花都是独一无二的。

urgent | ˈɜːdʒənt | gk cet4 ky | 3 1 3095 4228 |
adj 100 紧急的 = needing attention at once
> I have an urgent message for you. = 我有一条紧急消息给你。

valuable | ˈvæljuəbl | gk cet4 ky | 3 1 1946 2120 | s:valuables
adj 85 宝贵的；贵重的 = very useful or worth a lot of money
> Thank you for your valuable help. = 感谢你宝贵的帮助。
n 15 贵重物品 = a small thing that is worth a lot

vanish | ˈvænɪʃ | gk cet4 cet6 ky | 3 0 3594 3346 | d:vanished/p:vanished/i:vanishing/3:vanishes
v 100 消失 = to go away suddenly so that nobody can see it
> The ship vanished in the fog. = 船消失在雾中。

whisper | ˈwɪspə | gk cet4 | 3 1 2507 1846 | d:whispered/p:whispered/i:whispering/3:whispers/s:whispers
v 70 低语；耳语 = to speak very quietly
> She whispered the answer to me. = 她小声告诉了我答案。
n 30 低语声 = a very quiet voice or sound

light | laɪt | zk gk cet4 ky | 5 1 395 421 | d:lit/p:lit/i:lighting/3:lights/s:lights/r:lighter/t:lightest
n 45 光；灯 = what lets us see, such as the sun or a lamp
> Turn off the light when you leave. = 离开时请关灯。
adj 30 轻的；浅色的 = not heavy, or not dark in colour
> This bag is very light. = 这个包很轻。
v 20 点燃；照亮 = to make something burn or shine
> He lit a candle. = 他点燃了一支蜡烛。
adv 5 轻装地 = with few things to carry
t [计] 轻量级的

bridge | brɪdʒ | zk gk cet4 | 4 1 1437 1443 | d:bridged/p:bridged/i:bridging/3:bridges/s:bridges
n 75 桥 = something built over a river or road so that you can cross it
> The old bridge is closed to cars. = 那座旧桥不让汽车通行。
n 15 桥牌 = a card game for four people
v 10 弥合；架桥 = to bring two sides closer together
t [医] 齿桥

resilient | rɪˈzɪliənt | toefl ielts gre | 1 0 12875 9347 |
adj 70 适应力强的；坚韧的 = able to feel well again soon after something bad
> Children are often more resilient than adults think. = 孩子往往比大人想的更坚韧。
adj 30 有弹性的 = going back to its old shape after being pressed

harvest | ˈhɑːvɪst | gk cet4 ky | 2 0 4398 3590 | d:harvested/p:harvested/i:harvesting/3:harvests/s:harvests
n 60 收获；收成 = the time when crops are brought in, or the crops themselves
> The rice harvest was good this year. = 今年水稻收成很好。
v 40 收割；收获 = to cut and bring in crops

glacier | ˈɡlæsiə | cet6 toefl ielts gre | 1 0 8932 7391 | s:glaciers
n 100 冰川 = a large mass of ice that moves slowly down a valley
> The glacier is smaller than it was ten years ago. = 这条冰川比十年前小了。

zest | zest | gre toefl | 1 0 12460 8960 |
n 70 热情；兴致 = great enjoyment and energy
n 30 柑橘外皮 = the outer skin of a lemon or an orange
`;
