/*
 * Finds markers in UTF-8 text and swaps them for what a lookup gives. `Replace` copies the text
 * between matches and asks `Find` for the next marker, whose name `WordSize` measures. Keys and
 * variables differ only in their `Pattern`, and the public functions are thin calls to these
 * helpers. Positions and sizes are in bytes throughout.
 */
#include "client-kit/localization/TextMarkers.h"

#include <clocale>
#include <cwctype>
#include <optional>

#include "support/text/Text.h"

namespace Brannoc {

namespace {

struct Pattern {
    std::string_view Opening;
    std::string_view Closing;
    std::string_view AlsoInNames{};
};

constexpr Pattern KeyPattern{"loc:", ""};

struct Match {
    std::size_t Begin;
    std::size_t End;
    std::string_view Name;
};

/// For a valid character of several bytes.
bool IsWordCharacter(std::string_view bytes) {
    // The mask keeps the payload of the first byte, 0x1F for a character of two. The bytes C3 A9
    // give 3, then 3 << 6 | 0x29, which is 0xE9.
    char32_t character = static_cast<unsigned char>(bytes[0]) & (0x7F >> bytes.size());
    for (const char byte : bytes.substr(1))
        character = character << 6 | (byte & 0x3F);

    // Made once and kept, and independent of the process's locale. If it can't be made, only
    // accents and connectors count.
    static const locale_t unicode = newlocale(LC_CTYPE_MASK, "C.UTF-8", nullptr);
    const bool isAccent = 0x300 <= character && character <= 0x36F;
    const bool isConnector = character == 0x203F || character == 0x2040 || character == 0xFF3F;
    return isAccent || isConnector || (unicode && iswalnum_l(character, unicode));
}

std::size_t WordSize(std::string_view text, std::string_view also) {
    std::size_t size = 0;
    while (size < text.size()) {
        const auto first = static_cast<unsigned char>(text[size]);
        const std::size_t bytes = FirstCharacterSize(text.substr(size));
        // The further characters apply to ASCII only. Beyond ASCII, a size of 0 ends the word.
        const bool belongs = first < 0x80
                                 ? std::isalnum(first) || first == '_' || also.find(text[size]) != also.npos
                                 : bytes > 0 && IsWordCharacter(text.substr(size, bytes));
        if (!belongs) break;
        size += bytes;
    }
    return size;
}

std::optional<Match> Find(std::string_view text, const Pattern& pattern, std::size_t from = 0) {
    for (; (from = text.find(pattern.Opening, from)) != text.npos; ++from) {
        const std::string_view rest = text.substr(from + pattern.Opening.size());
        const std::string_view name = rest.substr(0, WordSize(rest, pattern.AlsoInNames));
        // A failed marker stays as text and the search resumes one byte on: in "${${a}" the one at
        // 0 has no name, and the match runs from 2 to 6.
        if (name.empty() || !rest.substr(name.size()).starts_with(pattern.Closing)) continue;
        return Match{from, from + pattern.Opening.size() + name.size() + pattern.Closing.size(), name};
    }
    return std::nullopt;
}

std::string Replace(std::string_view text, const Pattern& pattern, const TextLookup& lookUp) {
    std::string replaced;
    std::size_t done = 0;
    while (const auto match = Find(text, pattern, done)) {
        replaced.append(text.substr(done, match->Begin - done)).append(lookUp(match->Name));
        done = match->End;
    }
    replaced.append(text.substr(done));
    return replaced;
}

}  // namespace

bool HasKeys(std::string_view text) { return Find(text, KeyPattern).has_value(); }

std::string ReplaceKeys(std::string_view text, const TextLookup& textOf) {
    return Replace(text, KeyPattern, textOf);
}

std::string ReplaceVariables(std::string_view text, const TextLookup& valueOf, std::string_view alsoInNames) {
    return Replace(text, {"${", "}", alsoInNames}, valueOf);
}

std::vector<std::string> GetVariablesFromString(std::string_view text) {
    std::vector<std::string> names;
    // Uses the replacement only to visit the names; the text it builds is dropped.
    ReplaceVariables(text, [&](std::string_view name) { return names.emplace_back(name); });
    return names;
}

}  // namespace Brannoc
