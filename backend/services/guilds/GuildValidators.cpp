/*
 * Holds the checks for guild ids, aliases, descriptions, icons and location codes. Each returns
 * silently on good input and throws on the first breach. Alias and description go through
 * characters, spaces and length in that order, and wrap a second exception with the exact reason
 * inside the general one.
 */
#include "backend/services/guilds/GuildValidators.h"

#include <algorithm>

#include "backend/services/rules/ValidatorHelper.h"
#include "support/text/Text.h"

namespace OvrinNet::WebServices::GuildValidators {
namespace {

using ValidatorHelper::Require;

// Refuses a blank at either end and two in a row: "Red Fox" passes, "Red  Fox" and "Fox " do not.
// Empty text passes.
bool HasTooManySpaces(std::string_view text) {
    return text.starts_with(' ') || text.ends_with(' ') || text.find("  ") != std::string_view::npos;
}

}  // namespace

// Compares against plain ASCII ranges, so the result does not depend on the locale.
bool IsAliasCharacter(char32_t character) noexcept {
    return character == ' ' || (character >= '0' && character <= '9') ||
           (character >= 'A' && character <= 'Z') || (character >= 'a' && character <= 'z');
}

// Builds on the alias set, so the list holds only what a description may have in addition. The
// caller passes UTF-16 units; a character outside the basic plane arrives as two surrogates,
// neither of which is in the list.
bool IsDescriptionCharacter(char32_t character) noexcept {
    constexpr std::u32string_view others = U"!\"#'()*+,-./:;?@àèìòùÀÈÌÒÙáéíóúýÁÉÍÓÚÝâêîôûÂÊÎÔÛ";
    return IsAliasCharacter(character) || others.find(character) != std::u32string_view::npos;
}

void IsGuildIdValid(std::int64_t guildId) { Require(guildId > 0, "Guild Id {} is invalid.", guildId); }

void IsAliasValid(std::string_view guildAlias) {
    using enum GuildAliasValidatorException::ValidatorReason;
    const auto refuse = [&](auto reason, std::string_view what) {
        // The quoted alias brings its own trailing blank, so an empty one leaves no gap: "Guild
        // alias is null or empty."
        const std::string quoted = guildAlias.empty() ? "" : fmt::format("\"{}\" ", guildAlias);
        // The reason travels as a nested exception, so callers can tell the cases apart without
        // reading the message.
        throw InvalidDataException(fmt::format("Guild alias {}{}.", quoted, what),
                                   std::make_exception_ptr(GuildAliasValidatorException(reason)));
    };
    // Comes first because an empty alias has no bad character or space and would otherwise be
    // reported as too short.
    if (guildAlias.empty()) refuse(TooSmall, "is null or empty");
    if (!std::ranges::all_of(ToUtf16(guildAlias), IsAliasCharacter))
        refuse(InvalidCharacters, "has invalid characters");
    if (HasTooManySpaces(guildAlias)) refuse(TooManySpaces, "has too many spaces");
    // size() counts bytes. That equals the number of characters only because the test above has
    // let nothing but ASCII through, so length must stay after it. Lengths 5 and 25 pass, 4 and 26
    // do not.
    if (guildAlias.size() < MinAliasLength)
        refuse(TooSmall, fmt::format("is too short, minimum is {}", MinAliasLength));
    if (guildAlias.size() > MaxAliasLength)
        refuse(TooLong, fmt::format("is too long, maximum is {}", MaxAliasLength));
}

void IsDescriptionValid(std::string_view guildDescription) {
    using enum GuildDescriptionValidatorException::ValidatorReason;
    const auto refuse = [&](auto reason, std::string_view what) {
        throw InvalidDataException(fmt::format("Guild description \"{}\" {}.", guildDescription, what),
                                   std::make_exception_ptr(GuildDescriptionValidatorException(reason)));
    };
    // Accented vowels take two bytes in UTF-8 but one unit in UTF-16. Counting units lets 140
    // times "à" pass, though it is 280 bytes long. An empty description passes every test.
    const std::u16string units = ToUtf16(guildDescription);
    if (!std::ranges::all_of(units, IsDescriptionCharacter))
        refuse(InvalidCharacters, "has invalid characters");
    if (HasTooManySpaces(guildDescription)) refuse(TooManySpaces, "has too many spaces");
    if (units.size() > MaxDescriptionLength)
        refuse(TooLong, fmt::format("is too long, maximum is {}", MaxDescriptionLength));
}

void IsIconIdValid(std::int64_t guildIconId) {
    // This is 9007199254740991, the largest integer up to which a double holds every whole number
    // exactly.
    constexpr std::int64_t largest = (std::int64_t{1} << 53) - 1;
    Require(guildIconId >= 0 && guildIconId <= largest,
            "A valid guild icon Id between 0 to {} must be provided.", largest);
}

void IsLocationCodeValid(std::string_view guildLocationCode) {
    // Empty means no location given; otherwise the length is counted in UTF-16 units, not bytes.
    Require(guildLocationCode.empty() || Utf16Length(guildLocationCode) == 3,
            "A valid guild location code must be exactly 3 characters.");
}

}  // namespace OvrinNet::WebServices::GuildValidators
