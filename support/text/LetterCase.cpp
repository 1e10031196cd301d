/*
 * Changes and compares case by taking one character after another off a view. Valid characters go
 * through ICU's one-to-one mappings, so a character never turns into two. Comparing and hashing
 * share the same folding, which keeps equal keys at equal hashes.
 */
#include "support/text/LetterCase.h"

#include <unicode/uchar.h>
#include <unicode/utf8.h>

#include "support/text/Text.h"

namespace Ovrin {
namespace {

/// Takes the first character off the text. A byte that begins none comes as its negative.
UChar32 TakeCharacter(std::string_view& text) noexcept {
    const auto* const bytes = reinterpret_cast<const unsigned char*>(text.data());
    const std::size_t size = FirstCharacterSize(text);
    // Negative values can't collide with characters, so byte 0xFF travels as -255. The text must
    // not be empty.
    UChar32 character = -bytes[0];
    if (size > 0) U8_GET_UNSAFE(bytes, 0, character);
    // An invalid byte still moves the text on by one, or the loops of the callers would never end.
    text.remove_prefix(size > 0 ? size : 1);
    return character;
}

UChar32 TakeFolded(std::string_view& text) noexcept {
    const UChar32 character = TakeCharacter(text);
    return character < 0 ? character : u_foldCase(character, U_FOLD_CASE_DEFAULT);
}

std::string Map(std::string_view text, UChar32 (*map)(UChar32)) {
    std::string mapped;
    mapped.reserve(text.size());
    while (!text.empty()) {
        const UChar32 character = TakeCharacter(text);
        if (character < 0) {
            mapped += static_cast<char>(-character);
        } else {
            AppendCharacter(mapped, static_cast<char32_t>(map(character)));
        }
    }
    return mapped;
}

/// Takes off both texts what they have in common at their start; false at the first difference.
bool TakeCommonStart(std::string_view& left, std::string_view& right) noexcept {
    // Stops as soon as either text runs out. The callers then check which one is empty to tell
    // equal texts from a mere start.
    while (!left.empty() && !right.empty()) {
        if (TakeFolded(left) != TakeFolded(right)) return false;
    }
    return true;
}

}  // namespace

std::string ToLower(std::string_view text) { return Map(text, u_tolower); }

std::string ToUpper(std::string_view text) { return Map(text, u_toupper); }

std::string ToLowerFirstChar(std::string_view text) {
    // The size is 0 if the text begins with an invalid byte, and then all of it is returned
    // unchanged.
    const std::size_t size = text.empty() ? 0 : FirstCharacterSize(text);
    return ToLower(text.substr(0, size)).append(text.substr(size));
}

bool EqualsIgnoreCase(std::string_view left, std::string_view right) {
    return TakeCommonStart(left, right) && left.empty() && right.empty();
}

bool StartsWithIgnoreCase(std::string_view text, std::string_view start) {
    return TakeCommonStart(text, start) && start.empty();
}

bool ContainsIgnoreCase(std::string_view text, std::string_view part) {
    // Tries the part at each character in turn. An empty part is found at once, even in an empty
    // text.
    for (; !StartsWithIgnoreCase(text, part); TakeCharacter(text)) {
        if (text.empty()) return false;
    }
    return true;
}

std::size_t IgnoreCase::Hash(std::string_view key) {
    std::size_t hash = 0;
    while (!key.empty())
        hash = hash * 31 + static_cast<std::size_t>(TakeFolded(key));
    return hash;
}

}  // namespace Ovrin
