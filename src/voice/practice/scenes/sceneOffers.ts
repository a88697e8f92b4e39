import type { Translate } from "@/i18n/I18nProvider";
import type { Locale } from "@/i18n/locale";
import type { MessageKey } from "@/i18n/translate";
import type { SceneRole } from "../api/dialogues";
import type { ScenePack, SceneSituation } from "../api/scenes";
import type { ChatOffer } from "../chat/toChoice";

/** As much as has been chosen, from left to right. */
export interface ChosenScene {
  pack?: ScenePack;
  situation?: SceneSituation;
  style?: "follow_along" | "immersive";
  roleKey?: string;
  isStarted?: boolean;
}

interface SceneChat {
  t: Translate;
  locale: Locale;
  scene: ChosenScene;
  packs: readonly ScenePack[];
  roles: readonly SceneRole[];
  choose: (scene: ChosenScene) => void;
  ask: (question: string) => void;
  onLeave: () => void;
}

const inLanguage = (locale: Locale, en: string | null | undefined, zh: string | null | undefined) =>
  (locale === "en" ? en || zh : zh || en) ?? "";

export const sceneTitle = ({ title_en, title_zh }: ScenePack | SceneSituation, locale: Locale) =>
  inLanguage(locale, title_en, title_zh);

/** The answers to the next open question. */
export function sceneOffers(chat: SceneChat): ChatOffer[] {
  const { t, locale, packs, roles, choose, onLeave } = chat;
  const { pack, situation, style, roleKey } = chat.scene;
  const titleOf = (item: ScenePack | SceneSituation) => sceneTitle(item, locale);

  /** A step, and the question that it leads to. */
  const step = (next: ChosenScene, question?: MessageKey) => () => {
    choose(next);
    const title = next.situation ? titleOf(next.situation) : "";
    if (question) chat.ask(t(question, { title }));
  };
  const back = (run: () => void): ChatOffer => ({
    key: "back",
    label: t("chat.lookAround"),
    pinned: true,
    run,
  });

  if (!pack) {
    const offers = packs.map((item) => ({
      key: item.id,
      label: titleOf(item),
      disabled: item.locked === true,
      run: step({ pack: item }, "chat.scene.chooseSituation"),
    }));
    return [...offers, back(onLeave)];
  }
  if (!situation) {
    const offers = (pack.situations ?? []).map((item) => ({
      key: item.id,
      label: titleOf(item),
      run: step({ pack, situation: item }, "chat.scene.howToPractise"),
    }));
    return [...offers, back(step({}, "chat.scene.greeting"))];
  }

  const place = { pack, situation };
  if (!style) {
    const lineByLine: ChatOffer = {
      key: "follow_along",
      label: t("chat.scene.followAlong"),
      run: step({ ...place, style: "follow_along" }),
    };
    const immersive: ChatOffer = {
      key: "immersive",
      label: t("chat.scene.immersive"),
      run: step({ ...place, style: "immersive" }, "chat.scene.chooseRole"),
    };
    return [lineByLine, immersive, back(step({ pack }, "chat.scene.chooseSituation"))];
  }
  const toStyles = back(step(place, "chat.scene.howToPractise"));
  if (!roleKey) {
    const offers = roles.map(({ role_key, label_en, label_zh }) => ({
      key: role_key,
      label: inLanguage(locale, label_en, label_zh) || role_key,
      run: step({ ...place, style, roleKey: role_key }),
    }));
    return [...offers, toStyles];
  }
  return [
    {
      key: "start",
      label: t("chat.scene.start"),
      isNext: true,
      run: step({ ...place, style, roleKey, isStarted: true }),
    },
    {
      key: "change_role",
      label: t("chat.scene.changeRole"),
      run: step({ ...place, style }, "chat.scene.chooseRole"),
    },
    toStyles,
  ];
}
