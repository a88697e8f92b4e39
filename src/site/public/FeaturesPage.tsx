/*
 * Presents the product's modules on one long public page, with a sticky bar of links that jump to
 * the sections. Links and sections are joined by their ids: the bar is drawn from a list, while
 * the sections are written out below it with the same ids. On arrival, the page itself scrolls to
 * the section named in the address; later jumps within the page are left to the browser's own
 * handling of fragment links.
 */
import { useEffect } from "react";
import { Button } from "@/ui/Button";
import { PublicLayout } from "../layout/PublicLayout";
import { FeatureCard, FeatureSection } from "./FeatureSection";
import { Phrases } from "./Phrases";
import { AccountPicture } from "./pictures/AccountPicture";
import { DictionaryPicture } from "./pictures/DictionaryPicture";
import { DiscussionPicture } from "./pictures/DiscussionPicture";
import { ReviewPicture } from "./pictures/ReviewPicture";
import { SpeechPicture } from "./pictures/SpeechPicture";
import { WordPicture } from "./pictures/WordPicture";

/**
 * Also the list of fragments that are honoured on arrival. An id here has to equal the id of a
 * FeatureSection below, or its link leads nowhere; the order sets the order of the bar, not that
 * of the sections.
 */
const FEATURE_SECTION_LINKS = [
  { id: "learn", label: "学习" },
  { id: "review", label: "复习" },
  { id: "dictionary", label: "词典" },
  { id: "voice", label: "语音" },
  { id: "discussion", label: "讨论" },
  { id: "account", label: "账户与会员" },
];

/** The browser looks for the address's section before the page's code has arrived. */
function useSectionOfAddress(): void {
  // An effect runs once the sections are in the document, so the lookup by id can find them. The
  // empty list keeps it to the arrival, and later renders do not pull the reader back.
  useEffect(() => {
    // With "#voice" the fourth entry matches. An empty or unknown fragment matches none, and the
    // page stays where it is.
    const section = FEATURE_SECTION_LINKS.find(({ id }) => `#${id}` === window.location.hash);
    if (section) document.getElementById(section.id)?.scrollIntoView();
  }, []);
}

/**
 * Passed to the voice section as its "more" content, so that the four cards run below the words
 * and the picture at full width instead of being squeezed into one column.
 */
function VoiceModes() {
  return (
    <div className="mt-10 grid gap-4 md:grid-cols-2">
      <FeatureCard title="口语练习">
        读单词、读句子，得到发音评测；在情景对话里演练，也可以自己设定场景，让 AI
        帮忙写好对话；还能生成短文来朗读。
      </FeatureCard>
      <FeatureCard title="VTT 模式">
        一人一句的语音对话，说的话同时显示成文字。对面可以是辅导老师，也可以是各种背景的人物。
      </FeatureCard>
      <FeatureCard title="RTV 模式">
        不看文字，连续地实时通话。有些角色还能查询最新信息、看见画面，由你决定是否打开。
      </FeatureCard>
      <FeatureCard title="RTI 模式">
        在多种语言之间实时口译，出门旅行、日常办事都用得上。
        <strong className="mt-2 block text-foreground">各说各的语言，照样聊得开。</strong>
      </FeatureCard>
    </div>
  );
}

export default function FeaturesPage() {
  // Called here because this component renders the sections, which are then in place when the
  // effect runs.
  useSectionOfAddress();
  // The target sections carry a scroll margin, which keeps their headings from ending up under the
  // sticky bar after a jump. The bar scrolls sideways when its links do not fit.
  return (
    <PublicLayout className="pt-10 pb-20 md:pt-16">
      <div lang="zh-CN">
        <p className="font-medium text-primary">功能介绍</p>
        <h1 className="mt-2 font-title text-4xl font-semibold md:text-5xl">QuillMere 能做什么</h1>
        <p className="mt-4 text-lg text-muted-foreground">
          <Phrases>跟着应用里的模块走一遍，也可以直接跳到想看的部分。</Phrases>
        </p>
        <nav
          aria-label="功能模块目录"
          className="sticky top-(--inset-top) z-10 -mx-4 mt-6 flex gap-1 overflow-x-auto border-b border-border bg-background px-3 py-2 [scrollbar-width:none] md:mx-0 md:px-0"
        >
          {FEATURE_SECTION_LINKS.map(({ id, label }) => (
            <Button key={id} asChild variant="ghost" size="sm">
              <a href={`#${id}`}>{label}</a>
            </Button>
          ))}
        </nav>

        <FeatureSection id="learn" title="学习 Learn" picture={<WordPicture />}>
          <p>
            一个词常有好几个意思。QuillMere
            按义项来学：单词、义项、例句和练习连在一起，先学最常用的那个。
          </p>
          <p>选好词库就能开始。学完一批，系统会从词库里接着备好下一批，手边总有该学的词。</p>
        </FeatureSection>
        <FeatureSection id="review" title="复习 Review" picture={<ReviewPicture />}>
          <p>
            学过的词会自动进入复习。记得怎么样，由你来评；下次什么时候再见，系统按掌握情况来排。
          </p>
          <p>总也记不牢的词会多练几次，直到真正留在长期记忆里。</p>
        </FeatureSection>
        <FeatureSection id="dictionary" title="词典 Dictionary" picture={<DictionaryPicture />}>
          <p>一次查遍多部英汉词典，释义放在一起对照着看。</p>
          <p>遇到想记住的词，点一下就加入复习，不必另外抄单词本。</p>
        </FeatureSection>
        <FeatureSection
          id="voice"
          title="语音 Voice"
          picture={<SpeechPicture />}
          more={<VoiceModes />}
        >
          <p>开口有四种方式，各有用处：</p>
          <p>
            口语练习纠正发音、演练场景；VTT 一来一回地聊，文字随时可看；RTV
            像打电话一样连续对话；RTI 帮你和说另一种语言的人实时沟通。
          </p>
        </FeatureSection>
        <FeatureSection id="discussion" title="讨论 Discussion" picture={<DiscussionPicture />}>
          <p>对某个词、某道题有疑问，可以和其他学习者一起讨论。</p>
          <p>AI 也会加入分析，一轮说不清，就接着往下问。</p>
        </FeatureSection>
        <FeatureSection id="account" title="账户与会员 Account" picture={<AccountPicture />}>
          <p>学习记录、会员和设置都在同一个账户里，网页和手机上看到的完全一样。</p>
        </FeatureSection>
        <p className="mt-16 text-center text-sm text-muted-foreground">画面为示意，内容是举例。</p>
      </div>
    </PublicLayout>
  );
}
