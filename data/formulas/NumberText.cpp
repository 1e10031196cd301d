/*
 * Reads numbers from text by first checking that it holds only permitted characters and then
 * parsing it. Text that fails either step gives no value, which lets a caller treat it as
 * something else, such as a variable's name.
 */
#include "data/formulas/NumberText.h"

#include "support/text/Numbers.h"
#include "support/text/Text.h"

namespace Havrel {

namespace {

bool IsSign(char character) { return character == '+' || character == '-'; }

// The words for infinity and not-a-number are left out with whatever else isn't named.
std::optional<double> ReadMadeOf(std::string_view allowed, std::string_view text) {
    return text.find_first_not_of(allowed) == text.npos ? TryParse<double>(text) : std::nullopt;
}

}  // namespace

std::optional<double> ReadDecimal(std::string_view text) {
    text = Trim(text);
    char sign = '+';
    if (!text.empty() && IsSign(text.front())) {
        sign = text.front();
        // Only one sign is taken off, so "-5-" leaves "5-", which is refused below.
        text.remove_prefix(1);
    } else if (!text.empty() && IsSign(text.back())) {
        sign = text.back();
        text = Trim(text.substr(0, text.size() - 1));
    }
    if (text.starts_with(',')) return std::nullopt;
    const auto number = ReadMadeOf("0123456789.,", text);
    return number && sign == '-' ? -*number : number;
}

std::optional<double> ReadFloat(std::string_view text) { return ReadMadeOf("0123456789.eE+-", Trim(text)); }

}  // namespace Havrel
