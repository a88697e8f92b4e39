/*
 * Renders the filters above the question list: three text searches and a select for each entry of
 * CHOICES. It keeps no filter values itself; it shows those it is given and reports changes
 * through onChange. Selects also call onChoice, by which the page reads the list again, while
 * typing only changes the filters.
 */
import { SearchInput } from "@/ui/SearchInput";
import { Select } from "@/ui/Select";
import {
  BANK_QUESTION_TYPES,
  EXAM_PROFILES,
  LEARNER_LEVELS,
  QUALITY_STATUSES,
  QUESTION_SOURCE_TYPES,
  SKILL_TYPES,
} from "../model/bankQuestionValues";
import type { QuestionFilters } from "./questionFilters";
import { asOptions } from "./ValueField";

/**
 * Each key is at once the filter field, the label and the React key, and the order here is the
 * order on the page. A new entry needs a field of the same name in QuestionFilters.
 */
const CHOICES = {
  exam_profile: EXAM_PROFILES,
  learner_level: LEARNER_LEVELS,
  question_type: BANK_QUESTION_TYPES,
  skill_type: SKILL_TYPES,
  source_type: QUESTION_SOURCE_TYPES,
  quality_status: QUALITY_STATUSES,
};

interface ReinforcementQuestionFiltersProps {
  filters: QuestionFilters;
  /**
   * Gets an object with just the one field that changed; the owner has to merge it with the other
   * filters.
   */
  onChange: (changes: Partial<QuestionFilters>) => void;
  /** Other rows are wanted, among them perhaps some that have just been imported. Typing asks for none. */
  onChoice: () => void;
}

export function ReinforcementQuestionFilters(props: ReinforcementQuestionFiltersProps) {
  const { filters, onChange, onChoice } = props;
  const search = (field: keyof QuestionFilters, placeholder: string = field) => (
    <SearchInput
      placeholder={placeholder}
      value={filters[field]}
      onSearch={(text) => onChange({ [field]: text })}
      // Nothing is asked for; but some browsers allow an address only so many changes at a time.
      restMs={150}
    />
  );
  return (
    <search className="my-4 grid grid-cols-2 gap-2 md:grid-cols-5 *:first:col-span-2">
      {search("keyword", "关键词")}
      {search("word_text")}
      {Object.entries(CHOICES).map(([field, values]) => (
        <Select
          key={field}
          aria-label={field}
          options={[{ value: "", label: field }, ...asOptions(values)]}
          value={filters[field as keyof typeof CHOICES]}
          onValueChange={(value) => {
            // The first option carries "" and shows the field name, so picking it puts the field
            // back to empty. That counts as a choice too and also leads to onChoice.
            onChange({ [field]: value });
            onChoice();
          }}
        />
      ))}
      {search("ai_provider")}
    </search>
  );
}
