/*
 * Makes names out of numbered localization keys: a drawn adjective and noun lose their accents, go
 * into a localized pattern, and get a tag of four digits for a full gamer id. Chance comes only
 * from the `Random` passed in, so the order of the draws is part of the result: adjective, noun,
 * tag.
 */
#include "game/services/social/gamer-id/GamerIdUtil.h"

#include <fmt/format.h>

#include "data/localization/LocalizationUtil.h"
#include "support/text/Text.h"

namespace Havrel::GamerIdUtil {
namespace {

// The counts must match the localized keys, which are numbered from 1: a higher one would draw
// keys that have no text.
constexpr int AdjectiveCount = 154;
constexpr int NounCount = 5;
constexpr int TagCount = 10'000;

/// Each begins with the letter that stands for the rest.
constexpr std::u16string_view Vowels[] = {u"aàáâäæãåā", u"AÀÁÂÄÆÃÅĀ", u"eèéêëēėę",  u"EÈÉÊËĒĖĘ", u"iîïíīįì",
                                          u"IÎÏÍĪĮÌ",   u"oôöòóœøōõ", u"OÔÖÒÓŒØŌÕ", u"uûüùúū",   u"UÛÜÙÚŪ"};

std::string DrawWord(std::string_view kind, int count, Random& random) {
    const std::string key = fmt::format("IDS_NAMEGEN_{}_{}", kind, random.Next(1, count + 1));
    return RemoveAccentedCharacters(LocalizationUtil::Localize(key));
}

}  // namespace

std::pair<std::string, std::string> GenerateAdjectiveNoun(Random& random) {
    // Braces evaluate from left to right, so the adjective is drawn before the noun; the arguments
    // of a plain call would promise no order.
    return {DrawWord("ADJ", AdjectiveCount, random), DrawWord("NOUN", NounCount, random)};
}

std::string GenerateRandomAlias(Random& random) {
    const auto [adjective, noun] = GenerateAdjectiveNoun(random);
    // The pattern is localized as well, so a language can put the noun before the adjective.
    const std::string order = LocalizationUtil::Localize("IDS_NAMEGEN_ORDER_NA_TITLE");
    return LocalizationUtil::SetLocalizationVariable(
        LocalizationUtil::SetLocalizationVariable(order, "noun", noun), "adjective", adjective);
}

std::string GenerateRandomGamerId(Random& random) {
    const std::string alias = GenerateRandomAlias(random);
    // Padded with zeros, so that 42 becomes "#0042" and the tag keeps its four digits.
    return fmt::format("{}#{:04}", alias, random.Next(TagCount));
}

std::vector<std::string> GenerateRandomGamerIds(int amount, Random& random) {
    std::vector<std::string> gamerIds;
    while (std::ssize(gamerIds) < amount)
        gamerIds.push_back(GenerateRandomGamerId(random));
    return gamerIds;
}

std::string RemoveAccentedCharacters(std::string_view text) {
    // In UTF-16 each listed vowel is a single unit and can be replaced in place; in UTF-8 the
    // accented ones take several bytes. Ligatures shrink to one letter too: "œ" becomes "o".
    std::u16string units = ToUtf16(text);
    for (char16_t& unit : units) {
        for (const std::u16string_view family : Vowels) {
            if (family.find(unit) != family.npos) unit = family.front();
        }
    }
    return ToUtf8(units);
}

}  // namespace Havrel::GamerIdUtil
