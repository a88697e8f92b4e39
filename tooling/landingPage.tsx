import { renderToStaticMarkup } from "react-dom/server";
import { StaticRouter } from "react-router";
import GuestHomePage from "@/site/public/GuestHomePage";

interface Landing {
  siteUrl: string;
  styles: readonly string[];
}

/** The download page for places where no script runs: the application's own, drawn once. */
export function landingPage({ siteUrl, styles }: Landing): string {
  const page = (
    <html lang="zh-CN">
      <head>
        <meta charSet="UTF-8" />
        <title>QuillMere 墨泉阁</title>
        <meta
          name="description"
          content="下载 QuillMere，或进入功能介绍、界面截图、会员价格、注册和网页版。"
        />
        <meta name="viewport" content="width=device-width, initial-scale=1.0" />
        <link rel="canonical" href={siteUrl} />
        <link rel="icon" href="/quillmere.ico" />
        {styles.map((href) => (
          <link key={href} rel="stylesheet" href={href} />
        ))}
      </head>
      <body>
        <StaticRouter location="/">
          <GuestHomePage />
        </StaticRouter>
      </body>
    </html>
  );
  return `<!doctype html>${renderToStaticMarkup(page)}`;
}
