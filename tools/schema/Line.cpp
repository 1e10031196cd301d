/*
 * Splits a schema line into words, quoted texts and signs, and hands them out from left to right.
 * The constructor does all the splitting; the other methods look at the part at `_at` and move on.
 * Take leaves a part that doesn't match, so callers can try alternatives in turn, whereas Expect,
 * Word, Number and ExpectEnd throw a LineError with a message for the schema's author.
 */
#include "tools/schema/Line.h"

#include <algorithm>
#include <cctype>
#include <charconv>
#include <cstdint>
#include <fmt/format.h>
#include <utility>

namespace Schema {
namespace {
bool IsWordPart(char c) {
    return std::isalnum(static_cast<unsigned char>(c)) || c == '_' || c == '.' || c == '-';
}

// Returns at least 1, so that the constructor's loop gets ahead with each part. `->` is tested
// first because `-` is a word character: otherwise it would fall apart into `-` and `>`.
std::size_t LengthOfPart(std::string_view text) {
    if (text.starts_with("->")) return 2;
    if (text.front() == '"') {
        const std::size_t end = text.find('"', 1);
        if (end == std::string_view::npos) throw LineError("the text doesn't end");
        return end + 1;
    }
    const auto end = std::find_if_not(text.begin(), text.end(), IsWordPart);
    return std::max<std::size_t>(1, end - text.begin());
}
}  // namespace

// The parts are views into `_source`, not into the caller's text, so they hold after that text is
// gone.
Line::Line(std::string_view text) : _source(text.substr(0, text.find("//"))) {
    std::string_view rest = _source;
    while (!rest.empty()) {
        if (std::isspace(static_cast<unsigned char>(rest.front()))) {
            rest.remove_prefix(1);
            continue;
        }
        const std::size_t length = LengthOfPart(rest);
        _parts.push_back(rest.substr(0, length));
        rest.remove_prefix(length);
    }
}

bool Line::Take(std::string_view part) {
    if (AtEnd() || _parts[_at] != part) return false;
    ++_at;
    return true;
}

void Line::Expect(std::string_view part) {
    if (Take(part)) return;
    if (AtEnd()) throw LineError(fmt::format("'{}' is missing at the end", part));
    throw LineError(fmt::format("'{}' should stand before '{}'", part, _parts[_at]));
}

std::string Line::Word(std::string_view what) {
    if (AtEnd()) throw LineError(fmt::format("{} is missing at the end", what));
    if (!IsWordPart(_parts[_at].front()))
        throw LineError(fmt::format("{} should stand before '{}'", what, _parts[_at]));
    return std::string(_parts[_at++]);
}

int Line::Number(std::string_view what) {
    const std::string word = Word(what);
    const auto number = ToNumber(word);
    if (!number) throw LineError(fmt::format("{} should stand before '{}'", what, word));
    // A minus sign is a word character, so `-1` reads as a number and is refused only here.
    if (!std::in_range<std::uint16_t>(*number))
        throw LineError(fmt::format("{} isn't between 0 and 65535", word));
    return static_cast<int>(*number);
}

std::string Line::Literal() {
    if (!AtEnd() && _parts[_at].front() == '"') {
        const std::string_view quoted = _parts[_at++];
        return std::string(quoted.substr(1, quoted.size() - 2));
    }
    return Word("a value");
}

void Line::ExpectEnd() const {
    if (!AtEnd()) throw LineError(fmt::format("'{}' makes no sense here", _parts[_at]));
}

std::optional<long> Line::ToNumber(std::string_view text) {
    long number = 0;
    const auto [end, failure] = std::from_chars(text.data(), text.data() + text.size(), number);
    // The whole text must be the number: `12a` stops at `a` and yields nothing, as does a number
    // too big for long.
    if (failure != std::errc() || end != text.data() + text.size()) return std::nullopt;
    return number;
}

}  // namespace Schema
