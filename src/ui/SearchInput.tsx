import { Search } from "lucide-react";
import { useEffect, useState, type ComponentProps } from "react";
import { Input } from "./Input";

interface SearchInputProps extends Omit<ComponentProps<typeof Input>, "value" | "onChange"> {
  /** The text that the shown rows were searched for. */
  value: string;
  /** Gets the trimmed text when the typing has come to a rest. */
  onSearch: (text: string) => void;
  placeholder: string;
  /** How long a rest is. None is needed where the rows are at hand. */
  restMs?: number;
}

export function SearchInput(props: SearchInputProps) {
  const { value, onSearch, placeholder, restMs = 400, ...input } = props;
  const [text, setText] = useState(value);
  const [shownValue, setShownValue] = useState(value);
  const [asked, setAsked] = useState(value);

  if (value !== shownValue) {
    setShownValue(value);
    // "Back" or a reset of all filters. The echo of what was typed here may come behind the next letter.
    if (value !== asked) {
      setAsked(value);
      setText(value);
    }
  }

  const wanted = text.trim();
  useEffect(() => {
    if (wanted === value) return undefined;
    // Always the newest `onSearch`: an older one would take back a filter chosen in the meantime.
    const search = () => {
      setAsked(wanted);
      onSearch(wanted);
    };
    const timer = setTimeout(search, wanted ? restMs : 0);
    return () => clearTimeout(timer);
  }, [wanted, value, onSearch, restMs]);

  return (
    <Input
      type="search"
      icon={<Search />}
      placeholder={placeholder}
      aria-label={placeholder}
      enterKeyHint="search"
      autoCapitalize="none"
      autoComplete="off"
      autoCorrect="off"
      spellCheck={false}
      {...input}
      value={text}
      onChange={(event) => setText(event.target.value)}
    />
  );
}
