/*
 * Checks aliases and tags, and cuts typed text down to what may pass. Both kinds share `Validate`
 * and `Correct` and differ only in the character test and the lengths. The tests compare single
 * bytes with ASCII ranges, so each byte of an accented letter in UTF-8 fails them.
 */
#include "game/services/social/gamer-id/GamerIdRules.h"

#include <algorithm>

namespace Havrel::GamerIdRules {
namespace {

using CharacterTest = bool (*)(char);

bool IsDigit(char character) { return '0' <= character && character <= '9'; }
bool IsLetter(char character) {
    return ('A' <= character && character <= 'Z') || ('a' <= character && character <= 'z');
}
bool IsLetterOrDigit(char character) { return IsLetter(character) || IsDigit(character); }

GamerIdValidationResult Validate(std::string_view text, CharacterTest isAllowed, std::size_t least,
                                 std::size_t most) {
    using enum GamerIdValidationResult;
    // Characters come before length: "a!" gives `InvalidCharacters`, not `TooShort`. Empty text
    // passes this test and is then too short.
    if (!std::ranges::all_of(text, isAllowed)) return InvalidCharacters;
    if (text.size() < least) return TooShort;
    return text.size() > most ? TooLong : Valid;
}

std::string Correct(std::string text, CharacterTest isAllowed, std::size_t most) {
    // Erasing comes before cutting, so bad characters use up no room: the tag "12-345" becomes
    // "12345" and then "1234". The result can still be too short.
    std::erase_if(text, std::not_fn(isAllowed));
    return text.substr(0, most);
}

}  // namespace

GamerIdValidationResult ValidateAlias(std::string_view alias) {
    return Validate(alias, IsLetterOrDigit, MinAliasLength, MaxAliasLength);
}

GamerIdValidationResult ValidateTag(std::string_view tag) {
    return Validate(tag, IsDigit, TagLength, TagLength);
}

bool ValidateGamerId(std::string_view gamerId) {
    // `at` is where the separator may stand, with room for three letters before it and four digits
    // after it. "abc#1234" has 8 characters, and 3 + 4 < 8 lets its one position be tried; with a
    // digit less the loop doesn't run.
    for (std::size_t at = MinAliasLength; at + TagLength < gamerId.size(); ++at) {
        if (gamerId[at] == '#' &&
            std::ranges::all_of(gamerId.substr(at - MinAliasLength, MinAliasLength), IsLetter) &&
            std::ranges::all_of(gamerId.substr(at + 1, TagLength), IsDigit))
            return true;
    }
    return false;
}

std::string CorrectAlias(std::string alias) {
    return Correct(std::move(alias), IsLetterOrDigit, MaxAliasLength);
}

std::string CorrectTag(std::string tag) { return Correct(std::move(tag), IsDigit, TagLength); }

}  // namespace Havrel::GamerIdRules
