#include "sdk/common/text/StringCase.h"

#include <algorithm>
#include <fmt/format.h>

#include "support/text/LetterCase.h"
#include "support/text/Text.h"

namespace Talvera {
namespace {

bool IsUpper(char letter) { return 'A' <= letter && letter <= 'Z'; }
bool IsLower(char letter) { return 'a' <= letter && letter <= 'z'; }
bool IsDigit(char letter) { return '0' <= letter && letter <= '9'; }
bool IsSeparator(char letter) { return std::string_view("_- \t\r\n").find(letter) != std::string_view::npos; }

bool IsCapitalized(std::string_view word) {
    return word.empty() || (IsUpper(word.front()) && std::ranges::none_of(word.substr(1), IsUpper));
}

std::string Spell(std::string_view text, std::string_view separator, std::string (*spell)(std::string_view)) {
    std::vector<std::string> words;
    std::ranges::transform(WordBreaks(text), std::back_inserter(words), spell);
    return fmt::to_string(fmt::join(words, separator));
}

std::string AsName(std::string_view word) { return Capitalize(ToLower(word)); }

}  // namespace

std::vector<std::string_view> WordBreaks(std::string_view text) {
    text = Trim(text);
    if (text.empty()) return {};
    std::vector<std::string_view> words;
    std::size_t start = 0;
    std::size_t end = 1;  // behind the last character that is no separator
    bool hasStepUp = false;
    for (std::size_t at = 1; at < text.size(); ++at) {
        if (IsSeparator(text[at])) continue;
        const char previous = text[end - 1];
        const bool stepsUp = IsUpper(text[at]) && !IsUpper(previous) && !IsDigit(previous);
        hasStepUp |= stepsUp;
        if (end < at || IsDigit(previous) != IsDigit(text[at]) || (hasStepUp && IsUpper(text[at]))) {
            words.push_back(text.substr(start, end - start));
            start = at;
        }
        end = at + 1;
    }
    words.push_back(text.substr(start, end - start));
    return words;
}

std::string ToCase(std::string_view text, StringCase wanted) {
    switch (wanted) {
        case StringCase::LowerSnakeCase:
            return Spell(text, "_", ToLower);
        case StringCase::UpperSnakeCase:
            return Spell(text, "_", ToUpper);
        case StringCase::LowerCamelCase:
            return ToLowerFirstChar(Spell(text, "", AsName));
        case StringCase::UpperCamelCase:
            return Spell(text, "", AsName);
        case StringCase::CamelSnakeCase:
            return Spell(text, "_", AsName);
    }
    return std::string(text);
}

std::optional<StringCase> StringCaseOf(std::string_view text) {
    const auto lower = std::ranges::count_if(text, IsLower);
    const auto upper = std::ranges::count_if(text, IsUpper);
    const auto underscores = std::ranges::count(text, '_');
    if (lower + upper == 0 || lower + upper + underscores != std::ssize(text)) return std::nullopt;
    if (underscores == 0) {
        if (lower == 0 || upper == 0) return std::nullopt;
        return IsLower(text.front()) ? StringCase::LowerCamelCase : StringCase::UpperCamelCase;
    }
    if (upper == 0) return StringCase::LowerSnakeCase;
    if (lower == 0) return StringCase::UpperSnakeCase;
    if (std::ranges::all_of(Split(text, '_'), IsCapitalized)) return StringCase::CamelSnakeCase;
    return std::nullopt;
}

std::string Capitalize(std::string text) {
    if (!text.empty() && IsLower(text.front())) text.front() -= 'a' - 'A';
    return text;
}

}  // namespace Talvera
