import type { ReactNode } from "react";
import { Phrases } from "./Phrases";
import { DictionaryPicture } from "./pictures/DictionaryPicture";
import { ReviewPicture } from "./pictures/ReviewPicture";
import { SpeechPicture } from "./pictures/SpeechPicture";

interface StepProps {
  title: string;
  text: string;
  /** Its picture. */
  children: ReactNode;
}

function Step({ title, text, children }: StepProps) {
  return (
    <li className="flex flex-col gap-6">
      <div>
        <h3 className="font-title text-2xl font-semibold">{title}</h3>
        <p className="mt-2 text-muted-foreground">
          <Phrases>{text}</Phrases>
        </p>
      </div>
      <div className="mx-auto w-full max-w-sm flex-1">{children}</div>
    </li>
  );
}

/** How a word is learnt, from the first look-up to the spoken sentence. */
export function LearningSteps() {
  return (
    <section lang="zh-CN">
      <h2 className="font-title text-3xl font-semibold md:text-center md:text-4xl">
        <Phrases>认识一个单词，直到能说出口</Phrases>
      </h2>
      <ol className="mt-10 grid gap-x-8 gap-y-16 md:mt-14 lg:grid-cols-3">
        <Step title="查到就留下" text="看到生词随手一查，点一下就进了复习，不用再抄一遍。">
          <DictionaryPicture />
        </Step>
        <Step title="快忘时再见" text="记得牢的少见面，记不住的常回来，每天只看该看的词。">
          <ReviewPicture />
        </Step>
        <Step title="开口试一试" text="读出一个句子，马上知道哪个词没到位，该怎么改。">
          <SpeechPicture />
        </Step>
      </ol>
      <p className="mt-10 text-center text-sm text-muted-foreground">画面为示意，内容是举例。</p>
    </section>
  );
}
