import { Link } from "react-router";
import { Button } from "@/ui/Button";
import { InkLandscape } from "../layout/InkLandscape";
import { PublicLayout } from "../layout/PublicLayout";
import { Phrases } from "./Phrases";

const SCREENSHOT_MODULE_TITLES = ["学习", "复习", "词典", "语音", "讨论", "账户与会员"];

export default function ScreenshotsPage() {
  return (
    <PublicLayout className="pt-10 pb-20 md:pt-16">
      <div lang="zh-CN">
        <p className="font-medium text-primary">界面截图</p>
        <h1 className="mt-2 font-title text-4xl font-semibold md:text-5xl">QuillMere 界面</h1>
        <p className="mt-4 text-lg text-muted-foreground">
          <Phrases>各个模块的界面截图会按功能放在这里。</Phrases>
        </p>
        <ul className="mt-10 grid gap-5 sm:grid-cols-2 lg:grid-cols-3">
          {SCREENSHOT_MODULE_TITLES.map((title) => (
            <li
              key={title}
              className="relative isolate flex min-h-52 flex-col overflow-hidden rounded-2xl border border-border bg-card p-5"
            >
              <InkLandscape className="h-24" />
              <h2 className="font-title text-xl font-semibold">{title}</h2>
              <p className="mt-1 text-sm text-muted-foreground">界面截图整理中。</p>
            </li>
          ))}
        </ul>
        <p className="mt-10 text-center">
          <Button asChild variant="outline">
            <Link to="/features">先看功能介绍</Link>
          </Button>
        </p>
      </div>
    </PublicLayout>
  );
}
