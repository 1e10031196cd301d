/*
 * Interns each text in a table that is never destroyed, so equal names share one pointer.
 */
#include "data/formulas/FormulaName.h"

#include "data/formulas/ByText.h"

namespace Havrel {

FormulaName::FormulaName(std::string_view text) {
    struct Nothing {
        explicit Nothing(std::string_view) {}
    };
    static auto& names = *new ByText<Nothing>;
    _text = &names.Get(text).first;
}

}  // namespace Havrel
