import {
  createContext,
  useCallback,
  useContext,
  useEffect,
  useLayoutEffect,
  useMemo,
  useState,
  type ReactNode,
} from "react";
import { readStorage, writeStorage } from "@/platform/storage";
import { useMediaQuery } from "@/platform/useMediaQuery";
import {
  isTheme,
  resolveTheme,
  THEME_STORAGE_KEY,
  type ResolvedTheme,
  type Theme,
} from "./themeChoice";

interface ThemeContextValue {
  /** What the person chose. */
  theme: Theme;
  /** Stores the choice and applies it at once. */
  setTheme: (theme: Theme) => void;
  /** What is on the screen. */
  resolvedTheme: ResolvedTheme;
}

const ThemeContext = createContext<ThemeContextValue | null>(null);

const toTheme = (stored: string | null): Theme => (isTheme(stored) ? stored : "system");

export function ThemeProvider({ children }: { children: ReactNode }) {
  const [theme, setThemeState] = useState(() => toTheme(readStorage("local", THEME_STORAGE_KEY)));
  const resolvedTheme = resolveTheme(theme, useMediaQuery("(prefers-color-scheme: dark)"));

  const setTheme = useCallback((next: Theme) => {
    writeStorage("local", THEME_STORAGE_KEY, next);
    setThemeState(next);
  }, []);

  useLayoutEffect(() => {
    const root = document.documentElement;
    root.classList.toggle("dark", resolvedTheme === "dark");
    root.style.colorScheme = resolvedTheme;
  }, [resolvedTheme]);

  useEffect(() => {
    const followOtherTab = (event: StorageEvent) => {
      // No key: the other tab has emptied the whole storage.
      if (event.key === THEME_STORAGE_KEY || event.key === null)
        setThemeState(toTheme(event.newValue));
    };
    window.addEventListener("storage", followOtherTab);
    return () => window.removeEventListener("storage", followOtherTab);
  }, []);

  const value = useMemo(
    () => ({ theme, setTheme, resolvedTheme }),
    [theme, setTheme, resolvedTheme],
  );
  return <ThemeContext value={value}>{children}</ThemeContext>;
}

export function useTheme(): ThemeContextValue {
  const value = useContext(ThemeContext);
  if (!value) throw new Error("useTheme must be used within a ThemeProvider");
  return value;
}
