/*
 * Shows the ways into the product: store badges, the direct Android download, links to the public
 * pages, and buttons to register or log in. It has no state and no effects; wide and narrow
 * screens get different download blocks, both present in the markup, and CSS shows one of them.
 * That way the choice also works where the section is served as plain markup without a script.
 */
import type { ReactNode } from "react";
import { Link } from "react-router";
import { Button } from "@/ui/Button";
import { cn } from "@/ui/cn";
import { Phrases } from "./Phrases";

/**
 * Used by the wide card and the narrow button alike. The QR code is a fixed picture, so a new path
 * here does not change what it holds.
 */
const PACKAGE_PATH = "/download/quillmere.apk";

/**
 * Both are drawn as disabled buttons that say the store is not open yet. The name doubles as the
 * React key, so it has to stay unique.
 */
const STORES = [
  { lead: "GET IT ON", name: "Google Play" },
  { lead: "DOWNLOAD ON THE", name: "App Store" },
];

const MENU = [
  { to: "/features", label: "功能介绍" },
  { to: "/screenshots", label: "界面截图" },
  { to: "/membership-comparison", label: "会员价格" },
];

/**
 * Takes its props from the shape of the STORES entries, so a field added there is known here
 * without a second type.
 */
function StoreBadge({ lead, name }: (typeof STORES)[number]) {
  return (
    <button
      type="button"
      disabled
      className="flex flex-1 flex-col rounded-xl border border-dashed border-input px-3.5 py-2 text-left text-muted-foreground md:flex-none md:px-5"
    >
      <span className="text-[0.625rem] leading-4 tracking-wide">{lead}</span>
      <span className="font-semibold">{name}</span>
      <span className="text-xs">尚未上线</span>
    </button>
  );
}

interface PlatformCardProps {
  image: ReactNode;
  title: string;
  /**
   * Handed to Phrases as one string, with the "|" marks still in it.
   */
  text: string;
  /**
   * Changes the look alone; the caller has to disable the button around the card itself.
   */
  muted?: boolean;
}

/**
 * Built from spans, because the card sits inside a link or a button, and a button may not contain
 * block elements such as div.
 */
function PlatformCard({ image, title, text, muted = false }: PlatformCardProps) {
  // Between lg and xl the picture moves above the words: from lg on, the hero puts a 24rem column
  // beside this section, which leaves the two cards little width.
  return (
    <span
      className={cn(
        "flex h-full items-center gap-x-4 gap-y-2 rounded-2xl border p-3 lg:max-xl:flex-col lg:max-xl:items-start",
        muted
          ? "border-dashed border-input text-muted-foreground"
          : "border-border bg-card shadow-sm transition-shadow hover:shadow-md",
      )}
    >
      {image}
      <span>
        <span className="block font-semibold">{title}</span>
        <span className="mt-1 block text-sm text-muted-foreground">
          <Phrases>{text}</Phrases>
        </span>
      </span>
    </span>
  );
}

/** The ways into the product. */
export function DownloadSection() {
  // On narrow screens the menu is a grid of six columns: three links of two columns fill the first
  // row, and two buttons of three fill the second. The placeholder's size-34 is 8.5rem, or 136px
  // at the usual root size, and so matches the QR picture beside it.
  return (
    <section id="download" lang="zh-CN" className="max-w-2xl">
      <p className="flex items-center gap-3 text-lg font-semibold">
        <img src="/quillmere.ico" alt="QuillMere" width={40} height={40} />
        <span aria-hidden>QuillMere</span>
      </p>
      <h1 className="mt-5 font-title text-4xl font-semibold md:text-5xl">下载 QuillMere</h1>
      <p className="mt-3 text-lg text-muted-foreground">
        <Phrases>选择适合你的平台，或者直接进入网页版。</Phrases>
      </p>
      <div className="mt-6 flex gap-3">
        {STORES.map((store) => (
          <StoreBadge key={store.name} {...store} />
        ))}
      </div>

      <h2 className="mt-8 text-lg font-semibold">本站直接下载</h2>
      <div className="mt-3 hidden grid-cols-2 gap-4 md:grid">
        <a href={PACKAGE_PATH} className="rounded-2xl">
          <PlatformCard
            image={
              <img
                src="/landing/android-download-qr.svg"
                alt="Android 下载二维码"
                width={136}
                height={136}
                className="rounded-lg"
              />
            }
            title="Android"
            text="扫描二维码|从 QuillMere 官网|直接下载安卓版"
          />
        </a>
        <button type="button" disabled className="text-left">
          <PlatformCard
            muted
            image={
              <span className="flex size-34 shrink-0 items-center justify-center rounded-lg bg-muted text-sm">
                暂未开放
              </span>
            }
            title="iPhone / iPad"
            text="本站苹果版下载|尚未开放"
          />
        </button>
      </div>
      <div className="mt-3 grid gap-2.5 md:hidden">
        <Button asChild variant="outline" size="lg">
          <a href={PACKAGE_PATH}>下载安卓版</a>
        </Button>
        <button type="button" disabled className="text-sm text-muted-foreground">
          苹果版尚未开放
        </button>
      </div>

      <nav aria-label="了解和开始" className="mt-8 grid grid-cols-6 gap-2.5 md:flex md:flex-wrap">
        {MENU.map(({ to, label }) => (
          <Button key={to} asChild variant="ghost" className="col-span-2 px-2 md:px-3">
            <Link to={to}>{label}</Link>
          </Button>
        ))}
        <Button asChild className="col-span-3">
          <Link to="/register">注册会员</Link>
        </Button>
        <Button asChild variant="outline" className="col-span-3">
          <Link to="/login">登录网页版</Link>
        </Button>
      </nav>
    </section>
  );
}
