#include "core/errors/EnumName.h"

namespace Ovrin {

// As in "[Values = <Game::Color::Red, Game::Color::Blue, (Game::Color)2>]".
void Detail::ReadNames(std::string_view written, std::span<std::string_view> names) {
    constexpr std::string_view Begin = "Values = <";
    std::size_t start = written.find(Begin) + Begin.size();
    int depth = 0;  // types that enclose the enumeration may have commas of their own
    for (std::size_t at = start, index = 0; index < names.size(); ++at) {
        const char letter = written[at];
        if ((letter == ',' || letter == '>') && depth == 0) {
            const std::string_view value = written.substr(start, at - start);
            if (!value.starts_with('(')) names[index] = value.substr(value.rfind(':') + 1);
            ++index;
            start = at + 2;
        } else if (letter == '<' || letter == '(') {
            ++depth;
        } else if (letter == '>' || letter == ')') {
            --depth;
        }
    }
}

}  // namespace Ovrin
