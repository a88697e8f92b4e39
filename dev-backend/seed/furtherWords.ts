/** Written as `parseWords` reads it. */
export const furtherWords = `
ignore | ɪɡˈnɔː | gk cet4 ky | 3 1 1735 1505 | d:ignored/p:ignored/i:ignoring/3:ignores
v 80 忽视；不理会 = to pay no attention to something
> She ignored the phone and went on reading. = 她没理会电话，继续看书。
v 20 佯装未见 = to act as if you had not seen someone

imagine | ɪˈmædʒɪn | gk cet4 ky | 4 1 1061 843 | d:imagined/p:imagined/i:imagining/3:imagines
v 75 想象；设想 = to make a picture of something in your mind
> Imagine a world without clocks. = 想象一个没有钟表的世界。
v 25 料想；以为 = to think that something is probably true

improve | ɪmˈpruːv | gk cet4 ky | 4 1 814 783 | d:improved/p:improved/i:improving/3:improves
v 100 改善；提高 = to become better or make something better
> Her English improved quickly. = 她的英语进步很快。

include | ɪnˈkluːd | zk gk cet4 ky | 4 1 227 186 | d:included/p:included/i:including/3:includes
v 80 包括；包含 = to have something as a part
> The price includes breakfast. = 价格包含早餐。
v 20 把…列入 = to make something part of a group

influence | ˈɪnfluəns | gk cet4 ky | 4 1 913 1172 | d:influenced/p:influenced/i:influencing/3:influences/s:influences
n 60 影响；影响力 = the power to change how people think or act
> Music has a strong influence on her mood. = 音乐对她的情绪影响很大。
v 40 影响；感化 = to change how someone thinks or acts

inspire | ɪnˈspaɪə | gk cet4 cet6 ky | 3 1 3480 2419 | d:inspired/p:inspired/i:inspiring/3:inspires
v 60 鼓舞；激励 = to make someone want to do something good
> His story inspired many young people. = 他的故事激励了许多年轻人。
v 40 赋予灵感 = to give someone an idea for a work

journey | ˈdʒɜːni | zk gk cet4 | 3 1 1612 2089 | d:journeyed/p:journeyed/i:journeying/3:journeys/s:journeys
n 90 旅行；旅程 = a trip from one place to another
> The journey by train takes five hours. = 这段火车旅程要五个小时。
v 10 旅行 = to travel, usually far

knowledge | ˈnɒlɪdʒ | gk cet4 ky | 4 1 698 923 |
n 80 知识；学问 = what you have learnt and understood
> He has a good knowledge of plants. = 他很了解植物。
n 20 知晓 = the state of knowing about a fact

launch | lɔːntʃ | gk cet4 cet6 ky | 4 1 1705 1348 | d:launched/p:launched/i:launching/3:launches/s:launches
v 45 发起；推出 = to start something new or begin to sell it
> The company will launch a new phone in May. = 公司将在五月推出一款新手机。
v 30 发射 = to send a ship or rocket on its way
n 25 发射；发布会 = the moment when something is started or shown

leisure | ˈleʒə | gk cet4 ky | 3 1 2519 4263 |
n 80 闲暇；空闲 = time when you are free from work
> In his leisure time he paints. = 他闲暇时画画。
adj 20 业余的；休闲的 = used for or in free time

limit | ˈlɪmɪt | gk cet4 ky | 4 1 1113 1034 | d:limited/p:limited/i:limiting/3:limits/s:limits
n 55 限度；限制 = the greatest amount that is possible or allowed
> There is a limit to how much we can carry. = 我们能搬的东西是有限度的。
v 45 限制；限定 = to keep something below a certain amount

maintain | meɪnˈteɪn | gk cet4 cet6 ky | 4 1 945 960 | d:maintained/p:maintained/i:maintaining/3:maintains
v 50 维持；保持 = to make something continue as it is
> It is hard to maintain this speed. = 保持这个速度很难。
v 30 维修；保养 = to keep a machine or building in good order
v 20 坚持认为 = to say strongly that something is true

measure | ˈmeʒə | gk cet4 ky | 4 1 793 903 | d:measured/p:measured/i:measuring/3:measures/s:measures
v 45 测量 = to find the size or amount of something
> They measured the room for a carpet. = 他们为铺地毯量了房间。
n 40 措施 = something that is done to deal with a problem
n 15 计量单位 = a unit for size or amount

mention | ˈmenʃn | gk cet4 ky | 4 1 1130 1157 | d:mentioned/p:mentioned/i:mentioning/3:mentions/s:mentions
v 85 提到；说起 = to speak about something in a few words
> Did she mention my name? = 她提到我的名字了吗？
n 15 提及 = a short remark about someone or something

modest | ˈmɒdɪst | gk cet4 cet6 ky | 3 1 3370 3632 |
adj 55 谦虚的 = not talking much about how good you are
> He is modest about his success. = 他对自己的成功很谦虚。
adj 45 适度的；不大的 = not very large or expensive

narrow | ˈnærəʊ | gk cet4 ky | 3 1 1769 1861 | d:narrowed/p:narrowed/i:narrowing/3:narrows/r:narrower/t:narrowest
adj 75 狭窄的 = small from one side to the other
> A narrow path leads to the beach. = 一条狭窄的小路通向海滩。
v 25 使变窄；缩小 = to become or make less wide

notice | ˈnəʊtɪs | zk gk cet4 ky | 4 1 997 1001 | d:noticed/p:noticed/i:noticing/3:notices/s:notices
v 60 注意到 = to see or hear something and know it is there
> I noticed a light in the window. = 我注意到窗户里有灯光。
n 40 通知；告示 = a written message that tells people something

obtain | əbˈteɪn | gk cet4 ky | 4 1 1165 1797 | d:obtained/p:obtained/i:obtaining/3:obtains
v 90 获得；得到 = to get something, often with some work
> You can obtain a map at the station. = 你可以在车站拿到地图。
v 10 通行；存在 = to be usual or in use

obvious | ˈɒbviəs | gk cet4 ky | 4 1 1185 1439 |
adj 100 明显的 = easy to see or understand
> It was obvious that he was tired. = 他显然很累了。

occasion | əˈkeɪʒn | gk cet4 ky | 4 1 1388 2051 | d:occasioned/p:occasioned/i:occasioning/3:occasions/s:occasions
n 60 场合；重大活动 = a special event or time
> She wears this dress on special occasions. = 她在特殊场合穿这条裙子。
n 30 时刻；次 = a time when something happens
v 10 引起 = to cause something

opposite | ˈɒpəzɪt | gk cet4 ky | 3 1 1982 2354 | s:opposites
adj 45 相反的；对面的 = as different as possible, or on the other side
> The bank is on the opposite side of the street. = 银行在街对面。
n 30 对立面；反义词 = someone or something that is completely different
prep 25 在…对面 = across from

ordinary | ˈɔːdnri | gk cet4 ky | 4 1 1208 1720 |
adj 100 普通的；平常的 = not special or different in any way
> It began as an ordinary day. = 那天开始时平平常常。

participate | pɑːˈtɪsɪpeɪt | gk cet4 cet6 ky | 3 1 2881 1571 | d:participated/p:participated/i:participating/3:participates
v 100 参加；参与 = to take part in something
> Everyone may participate in the game. = 人人都可以参加这个游戏。

patient | ˈpeɪʃnt | zk gk cet4 ky | 4 1 575 533 | s:patients
n 70 病人 = a person who is being treated by a doctor
> The nurse spoke to each patient. = 护士和每位病人都说了话。
adj 30 有耐心的 = able to wait without getting angry

permit | pəˈmɪt | gk cet4 ky | 4 1 1593 1944 | d:permitted/p:permitted/i:permitting/3:permits/s:permits
v 70 允许；许可 = to let someone do something
> Smoking is not permitted here. = 这里不允许吸烟。
n 30 许可证 = an official paper that lets you do something

pleasure | ˈpleʒə | gk cet4 ky | 3 1 1739 2107 | s:pleasures
n 85 愉快；乐趣 = a feeling of being happy or satisfied
> It is a pleasure to work with you. = 和你共事很愉快。
n 15 乐事 = something that you enjoy

polite | pəˈlaɪt | zk gk cet4 | 3 1 4227 4613 | r:politer/t:politest
adj 100 礼貌的 = showing good manners
> The boy gave a polite answer. = 男孩礼貌地作了回答。

possess | pəˈzes | gk cet4 cet6 ky | 3 1 2476 2723 | d:possessed/p:possessed/i:possessing/3:possesses
v 80 拥有；具有 = to have or own something
> The family possesses an old piano. = 这家人有一架旧钢琴。
v 20 支配；迷住 = to control someone's mind

prefer | prɪˈfɜː | zk gk cet4 ky | 4 1 1371 1432 | d:preferred/p:preferred/i:preferring/3:prefers
v 100 更喜欢 = to like one thing more than another
> I prefer tea to coffee. = 比起咖啡，我更喜欢茶。

prepare | prɪˈpeə | zk gk cet4 ky | 4 1 1010 885 | d:prepared/p:prepared/i:preparing/3:prepares
v 80 准备 = to make something ready
> He is preparing for the exam. = 他正在准备考试。
v 20 配制；烹制 = to make food or medicine

pressure | ˈpreʃə | gk cet4 ky | 4 1 734 787 | d:pressured/p:pressured/i:pressuring/3:pressures/s:pressures
n 60 压力 = the feeling that you must do a lot or do it well
> She works best under pressure. = 她在压力下工作得最好。
n 30 压强；按压 = the force with which something presses
v 10 迫使 = to try to make someone do something

prevent | prɪˈvent | gk cet4 ky | 4 1 1002 1149 | d:prevented/p:prevented/i:preventing/3:prevents
v 100 防止；阻止 = to stop something before it happens
> A helmet can prevent a serious injury. = 头盔可以防止重伤。

proof | pruːf | gk cet4 ky | 3 1 2844 2822 | s:proofs
n 80 证据；证明 = facts that show that something is true
> Do you have any proof of your age? = 你有年龄证明吗？
n 10 校样 = a first printed page for checking
adj 10 防…的 = able to keep something out

proper | ˈprɒpə | gk cet4 ky | 4 1 1324 2146 |
adj 80 合适的；正确的 = right for the situation
> Put the books back in their proper place. = 把书放回原来的位置。
adj 20 真正的 = real, as it should be

purpose | ˈpɜːpəs | gk cet4 ky | 4 1 817 1003 | s:purposes
n 90 目的；意图 = what something is meant to do
> The purpose of this test is to help you. = 这次测验的目的是帮助你。
n 10 决心 = a strong will to reach a goal

quality | ˈkwɒləti | gk cet4 ky | 4 1 566 651 | s:qualities
n 70 质量 = how good or bad something is
> The quality of the sound is excellent. = 声音质量非常好。
n 20 品质；特性 = a part of someone's character
adj 10 优质的 = very good

quantity | ˈkwɒntəti | gk cet4 ky | 3 1 2275 3325 | s:quantities
n 100 数量 = how much or how many there is
> We bought a large quantity of rice. = 我们买了大量的米。

rapid | ˈræpɪd | gk cet4 ky | 4 1 1764 2124 | s:rapids
adj 90 迅速的 = happening or moving very fast
> The town has seen rapid growth. = 这座城镇发展迅速。
n 10 急流 = a part of a river where the water runs fast

recognize | ˈrekəɡnaɪz | gk cet4 ky | 4 1 1205 882 | d:recognized/p:recognized/i:recognizing/3:recognizes
v 60 认出 = to know someone because you have met before
> I didn't recognize you with short hair. = 你剪了短发我都没认出来。
v 40 承认；认可 = to accept that something is true or important

recommend | ˌrekəˈmend | gk cet4 ky | 4 1 1520 1550 | d:recommended/p:recommended/i:recommending/3:recommends
v 65 推荐 = to say that someone or something is good
> Can you recommend a quiet hotel? = 你能推荐一家安静的酒店吗？
v 35 建议 = to say what someone should do

reduce | rɪˈdjuːs | gk cet4 ky | 4 1 629 794 | d:reduced/p:reduced/i:reducing/3:reduces
v 100 减少；降低 = to make something smaller or less
> The shop reduced its prices last week. = 这家店上周降价了。
`;
