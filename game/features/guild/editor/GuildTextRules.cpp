/*
 * Checks a guild's name or description and returns the first fault with the text as far as it can
 * be mended. Characters come first, then spaces, then length, so a text with several faults
 * reports the earliest.
 */
#include "game/features/guild/editor/GuildTextRules.h"

#include <algorithm>

#include "backend/services/guilds/GuildValidators.h"
#include "support/text/Text.h"

namespace Havrel {
namespace {

namespace Validators = OvrinNet::WebServices::GuildValidators;

CheckedText Check(std::string text, TextStage stage, bool (*isAllowed)(char32_t), std::size_t least,
                  std::size_t most) {
    using enum CheckedText::Fault;
    // Lengths are counted in UTF-16 units, so an emoji outside the basic plane takes two.
    std::u16string units = ToUtf16(text);
    if (std::erase_if(units, std::not_fn(isAllowed)) > 0)
        return {InvalidCharacters, ToUtf8(units.substr(0, most))};

    // Trims the copy that is measured, while the returned text keeps its trailing space. If there
    // are nothing but spaces, npos + 1 is 0 and all are erased.
    if (stage == TextStage::Typing) units.erase(units.find_last_not_of(u' ') + 1);
    if (units.starts_with(u' ') || units.ends_with(u' ') || units.find(u"  ") != units.npos) {
        // Leaves one space of each run: three between two words become one.
        const auto doubled =
            std::ranges::unique(text, [](char one, char next) { return one == ' ' && next == ' '; });
        text.erase(doubled.begin(), doubled.end());
        return {TooManySpaces, std::string(Trim(text))};
    }
    if (units.size() > most) return {TooLong, ToUtf8(units.substr(0, most))};
    return {units.size() < least ? TooShort : None, std::move(text)};
}

}  // namespace

CheckedText CheckGuildAlias(std::string text, TextStage stage) {
    return Check(std::move(text), stage, Validators::IsAliasCharacter, Validators::MinAliasLength,
                 Validators::MaxAliasLength);
}

CheckedText CheckGuildDescription(std::string text, TextStage stage) {
    return Check(std::move(text), stage, Validators::IsDescriptionCharacter, 0,
                 Validators::MaxDescriptionLength);
}

}  // namespace Havrel
