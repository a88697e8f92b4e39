import {
  getOptionButtonClass,
  getOptionListClass,
  type OptionDisplayConfig,
} from "./optionDisplay";

export interface QuestionOption {
  key: string;
  text: string;
}

interface OptionListProps {
  options: readonly QuestionOption[];
  config: OptionDisplayConfig;
  /** The key of the chosen option. */
  chosen?: string | null;
  disabled?: boolean;
  /** The look of an option beyond its layout, such as the marking of right and wrong answers. */
  stateClass?: (option: QuestionOption) => string;
  onChoose: (option: QuestionOption, index: number) => void;
}

export const optionLetter = (index: number): string => String.fromCharCode(65 + index);

export function OptionList(props: OptionListProps) {
  const { options, config, chosen, disabled, stateClass, onChoose } = props;
  return (
    <div className={getOptionListClass(config)}>
      {options.map((option, index) => (
        <button
          key={option.key}
          type="button"
          disabled={disabled}
          aria-pressed={option.key === chosen}
          className={getOptionButtonClass(config, stateClass?.(option))}
          onClick={() => onChoose(option, index)}
        >
          {config.label_style === "letter" && (
            <strong className="font-semibold">{optionLetter(index)}.</strong>
          )}
          <span className="min-w-0 wrap-anywhere">{option.text}</span>
        </button>
      ))}
    </div>
  );
}
