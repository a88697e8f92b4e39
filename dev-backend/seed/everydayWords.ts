/** Written as `parseWords` reads it. */
export const everydayWords = `
achieve | əˈtʃiːv | gk cet4 ky | 4 1 831 906 | d:achieved/p:achieved/i:achieving/3:achieves
v 75 实现；达到 = to reach a goal after working for it
> She achieved her goal of running ten kilometres. = 她实现了跑十公里的目标。
v 25 取得（成功） = to be successful at something

adapt | əˈdæpt | gk cet4 cet6 ky | 3 1 2893 2437 | d:adapted/p:adapted/i:adapting/3:adapts
v 70 适应 = to change so that you fit a new situation
> It took him a month to adapt to the new school. = 他花了一个月适应新学校。
v 30 改编；改装 = to change something for a new use

afford | əˈfɔːd | gk cet4 ky | 3 1 1718 1576 | d:afforded/p:afforded/i:affording/3:affords
v 85 买得起；负担得起 = to have enough money or time for something
> We can't afford a bigger flat this year. = 我们今年买不起更大的公寓。
v 15 提供；给予 = to give or provide something

ancient | ˈeɪnʃənt | zk gk cet4 ky | 4 1 1884 1642 |
adj 90 古代的；古老的 = belonging to a time long ago
> They walked through the ancient gate of the city. = 他们穿过了这座城市古老的城门。
n 10 古人 = a person who lived long ago

announce | əˈnaʊns | gk cet4 ky | 4 1 742 1028 | d:announced/p:announced/i:announcing/3:announces
v 80 宣布；公布 = to tell people something officially
> The teacher announced the results before lunch. = 老师在午饭前公布了成绩。
v 20 通报（到来） = to say that someone has arrived

argue | ˈɑːɡjuː | gk cet4 ky | 4 1 635 700 | d:argued/p:argued/i:arguing/3:argues
v 55 争论；争吵 = to speak angrily because you disagree
> My brothers often argue about football. = 我的兄弟们经常为足球争论。
v 45 论证；主张 = to give reasons for what you think

arrange | əˈreɪndʒ | gk cet4 ky | 3 1 1617 2103 | d:arranged/p:arranged/i:arranging/3:arranges
v 60 安排；筹划 = to plan something in advance
> Can you arrange a meeting for Friday? = 你能安排一个周五的会议吗？
v 40 整理；排列 = to put things in a certain order

attitude | ˈætɪtjuːd | gk cet4 ky | 4 1 1068 1218 | s:attitudes
n 85 态度；看法 = the way you think and feel about something
> His attitude to work has changed a lot. = 他对工作的态度变了很多。
n 15 姿势 = a position of the body

avoid | əˈvɔɪd | gk cet4 ky | 4 1 856 843 | d:avoided/p:avoided/i:avoiding/3:avoids
v 70 避免；避开 = to keep away from someone or something
> Leave early to avoid the traffic. = 早点出发，避开堵车。
v 30 防止（发生） = to stop something bad from happening

balance | ˈbæləns | gk cet4 cet6 ky | 3 1 1153 1276 | d:balanced/p:balanced/i:balancing/3:balances/s:balances
n 55 平衡；均衡 = a state in which two sides are equal or steady
> Try to keep a balance between study and rest. = 尽量在学习和休息之间保持平衡。
n 20 余额；结余 = the money that is left in an account
v 25 使平衡；权衡 = to keep steady, or to weigh two things against each other

benefit | ˈbenɪfɪt | gk cet4 cet6 ky | 4 1 722 768 | d:benefited/p:benefited/i:benefiting/3:benefits/s:benefits
n 65 好处；益处 = something that helps you or makes life better
> One benefit of this job is the short way home. = 这份工作的一个好处是离家近。
v 35 有益于；受益 = to help, or to be helped by something

borrow | ˈbɒrəʊ | zk gk cet4 | 3 1 3123 2843 | d:borrowed/p:borrowed/i:borrowing/3:borrows
v 90 借；借入 = to take something and give it back later
> May I borrow your umbrella? = 我可以借用你的伞吗？
v 10 借用（词语、想法） = to use a word or idea from someone else

brave | breɪv | zk gk cet4 | 3 1 4013 3360 | r:braver/t:bravest
adj 85 勇敢的 = ready to do dangerous or difficult things
> It was brave of her to tell the truth. = 她敢说实话，真勇敢。
v 15 勇敢面对 = to face something hard without fear

brief | briːf | gk cet4 cet6 ky | 3 1 1684 1730 | r:briefer/t:briefest/s:briefs
adj 75 短暂的；简短的 = lasting only a short time or using few words
> He gave a brief answer and sat down. = 他简短地回答后坐下了。
n 15 摘要；任务说明 = short instructions about a job
v 10 向…介绍情况 = to give someone the facts they need

calm | kɑːm | gk cet4 ky | 3 1 3001 2719 | r:calmer/t:calmest
adj 65 平静的；沉着的 = quiet and not worried or excited
> Stay calm and read the question again. = 保持冷静，再读一遍题目。
v 25 使平静 = to make someone or something quiet
n 10 平静；宁静 = a quiet time without trouble

career | kəˈrɪə | gk cet4 ky | 4 1 1039 739 | s:careers
n 90 职业；事业 = the jobs that you do during your working life
> She began her career as a nurse. = 她的职业生涯是从护士开始的。
v 10 猛冲 = to move very fast without control

challenge | ˈtʃælɪndʒ | gk cet4 cet6 ky | 4 1 1250 707 | d:challenged/p:challenged/i:challenging/3:challenges/s:challenges
n 65 挑战；难题 = something new that tests your skill
> Learning ten words a day is a good challenge. = 每天学十个单词是个不错的挑战。
v 35 质疑；向…挑战 = to ask whether something is right, or to invite to compete

comfort | ˈkʌmfət | gk cet4 ky | 3 1 2691 2352 | d:comforted/p:comforted/i:comforting/3:comforts/s:comforts
n 65 舒适；安慰 = a pleasant feeling of ease, or help when you are sad
> A warm meal gave him some comfort. = 一顿热饭给了他些许安慰。
v 35 安慰 = to make someone feel less sad

compare | kəmˈpeə | gk cet4 ky | 4 1 1178 1104 | d:compared/p:compared/i:comparing/3:compares
v 80 比较；对照 = to look at how two things are alike or different
> Compare the two maps before you choose a road. = 选路之前先比较两张地图。
v 20 把…比作 = to say that one thing is like another

complain | kəmˈpleɪn | gk cet4 ky | 3 1 2211 1963 | d:complained/p:complained/i:complaining/3:complains
v 90 抱怨；投诉 = to say that you are not happy about something
> The guests complained about the noise. = 客人们抱怨太吵了。
v 10 诉说（病痛） = to say that a part of your body hurts

concern | kənˈsɜːn | gk cet4 cet6 ky | 4 1 684 693 | d:concerned/p:concerned/i:concerning/3:concerns/s:concerns
n 50 担忧；关心的事 = a worry, or something that matters to you
> Her main concern is the health of her father. = 她最担心的是父亲的健康。
v 35 涉及；与…有关 = to be about someone or something
v 15 使担忧 = to make someone worry

confident | ˈkɒnfɪdənt | gk cet4 ky | 3 1 2847 2705 |
adj 75 自信的 = sure that you can do things well
> He felt confident before the interview. = 面试前他觉得很有信心。
adj 25 确信的 = certain that something will happen

connect | kəˈnekt | gk cet4 ky | 3 1 2604 1697 | d:connected/p:connected/i:connecting/3:connects
v 70 连接 = to join two things together
> This bridge connects the island with the town. = 这座桥把小岛和城镇连接起来。
v 30 把…联系起来 = to see that two things belong together

convince | kənˈvɪns | gk cet4 cet6 ky | 3 1 2475 1866 | d:convinced/p:convinced/i:convincing/3:convinces
v 65 使相信 = to make someone believe something
> The photo convinced me that he was right. = 这张照片让我相信他是对的。
v 35 说服 = to get someone to do something by giving reasons

curious | ˈkjʊəriəs | gk cet4 ky | 3 1 3392 3250 |
adj 80 好奇的 = wanting to know or learn about something
> Children are curious about everything around them. = 孩子们对身边的一切都很好奇。
adj 20 奇特的 = strange and unusual

damage | ˈdæmɪdʒ | gk cet4 ky | 4 1 899 1123 | d:damaged/p:damaged/i:damaging/3:damages/s:damages
n 60 损坏；损害 = harm that is done to something
> The storm caused little damage to the roof. = 暴风雨对屋顶造成的损坏很小。
v 40 损坏；毁坏 = to harm something so that it works less well

decide | dɪˈsaɪd | zk gk cet4 ky | 4 1 453 486 | d:decided/p:decided/i:deciding/3:decides
v 90 决定 = to choose after thinking
> We decided to walk home. = 我们决定走路回家。
v 10 裁决 = to settle a question or a game

decline | dɪˈklaɪn | cet4 cet6 ky ielts | 4 1 1547 1611 | d:declined/p:declined/i:declining/3:declines/s:declines
v 40 下降；减少 = to become smaller, weaker or worse
> Sales declined during the winter. = 冬季销量下降了。
v 20 婉拒 = to say politely that you will not do something
n 40 下降；衰退 = a slow loss of size, strength or quality

deliver | dɪˈlɪvə | gk cet4 ky | 3 1 1604 1372 | d:delivered/p:delivered/i:delivering/3:delivers
v 65 递送；交付 = to take something to the person who ordered it
> The shop delivers fresh bread every morning. = 这家店每天早上送新鲜面包。
v 20 发表（演讲） = to give a speech in public
v 15 接生；分娩 = to help a baby to be born, or to give birth

describe | dɪˈskraɪb | zk gk cet4 ky | 4 1 564 572 | d:described/p:described/i:describing/3:describes
v 100 描述；形容 = to say what someone or something is like
> Can you describe the man who took the bag? = 你能描述一下拿走包的那个人吗？

develop | dɪˈveləp | gk cet4 ky | 4 1 449 392 | d:developed/p:developed/i:developing/3:develops
v 60 发展；开发 = to grow or make something grow over time
> The village developed into a busy port. = 这个村庄发展成了繁忙的港口。
v 25 逐渐形成；患上 = to begin to have something, such as a habit or an illness
v 15 冲洗（胶片） = to make photographs from a film

discover | dɪˈskʌvə | zk gk cet4 ky | 4 1 1058 877 | d:discovered/p:discovered/i:discovering/3:discovers
v 80 发现 = to find something that was hidden or unknown
> They discovered a small lake behind the hill. = 他们在山后发现了一个小湖。
v 20 发觉；得知 = to learn a fact that you did not know

effort | ˈefət | gk cet4 ky | 4 1 672 486 | s:efforts
n 80 努力 = the energy that you need to do something
> With a little effort you will finish today. = 稍加努力，你今天就能完成。
n 20 尝试 = an attempt to do something

encourage | ɪnˈkʌrɪdʒ | gk cet4 ky | 4 1 1003 1003 | d:encouraged/p:encouraged/i:encouraging/3:encourages
v 70 鼓励 = to give someone hope or confidence
> My teacher encouraged me to read more. = 老师鼓励我多读书。
v 30 促进；助长 = to make something more likely to happen

environment | ɪnˈvaɪrənmənt | gk cet4 ky | 4 1 622 598 | s:environments
n 60 环境 = the things and conditions around you
> Plants grow best in a warm environment. = 植物在温暖的环境中长得最好。
n 40 自然环境 = the natural world of land, air and water

escape | ɪˈskeɪp | gk cet4 ky | 3 1 1826 1763 | d:escaped/p:escaped/i:escaping/3:escapes/s:escapes
v 70 逃脱；逃离 = to get away from a place or a danger
> The cat escaped through an open window. = 猫从一扇开着的窗户逃走了。
n 30 逃脱；逃避 = the act of getting away

examine | ɪɡˈzæmɪn | gk cet4 ky | 4 1 1242 1268 | d:examined/p:examined/i:examining/3:examines
v 75 仔细检查 = to look at something very carefully
> The doctor examined my knee. = 医生检查了我的膝盖。
v 25 考查；测验 = to test what someone knows

expect | ɪkˈspekt | gk cet4 ky | 4 1 365 420 | d:expected/p:expected/i:expecting/3:expects
v 65 预料；期待 = to think that something will happen
> I expect the bus will be late again. = 我料想公共汽车又会晚点。
v 35 要求；指望 = to think that someone should do something

explore | ɪkˈsplɔː | gk cet4 ky | 3 1 2262 1410 | d:explored/p:explored/i:exploring/3:explores
v 60 探索；考察 = to travel around a place to learn about it
> We spent the day exploring the old town. = 我们花了一天时间探索老城。
v 40 探讨；研究 = to think or talk about something in detail

familiar | fəˈmɪliə | gk cet4 ky | 3 1 1606 1679 |
adj 75 熟悉的 = known to you because you have seen or met it before
> I heard a familiar voice behind me. = 我听见身后有个熟悉的声音。
adj 25 通晓的 = knowing something well

flexible | ˈfleksəbl | cet4 cet6 ky ielts | 3 1 3178 3362 |
adj 65 灵活的；可变通的 = able to change easily when things change
> My working hours are flexible. = 我的工作时间很灵活。
adj 35 柔韧的 = able to bend without breaking

gather | ˈɡæðə | gk cet4 ky | 3 1 1892 1399 | d:gathered/p:gathered/i:gathering/3:gathers
v 60 聚集 = to come together in one place
> A crowd gathered in front of the theatre. = 一群人聚集在剧院门前。
v 30 收集；采集 = to bring things together from different places
v 10 推断；了解到 = to believe something from what you have heard

generous | ˈdʒenərəs | gk cet4 ky | 3 1 3277 3739 |
adj 70 慷慨的 = happy to give money, help or time
> It was generous of you to pay for lunch. = 你请大家吃午饭，真慷慨。
adj 30 丰厚的 = larger than usual or necessary

habit | ˈhæbɪt | zk gk cet4 | 3 1 2564 2336 | s:habits
n 90 习惯 = something that you do often without thinking
> Reading before bed is a good habit. = 睡前阅读是个好习惯。
n 10 瘾 = a strong need for something harmful

hesitate | ˈhezɪteɪt | gk cet4 ky | 3 1 3316 3521 | d:hesitated/p:hesitated/i:hesitating/3:hesitates
v 70 犹豫 = to wait a moment because you are not sure
> He hesitated before he opened the letter. = 他犹豫了一下才打开信。
v 30 不愿；有顾虑 = to be unwilling to do something
`;
