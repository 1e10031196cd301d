#pragma once

#include <cstdint>
#include <string_view>

#include "core/errors/Errors.h"

namespace OvrinNet::WebServices {

/// Lies within the `InvalidDataException` of a bad name, so that a screen can say what is wrong with it.
class GuildAliasValidatorException : public Exception {
public:
    enum class ValidatorReason { TooSmall, TooLong, InvalidCharacters, TooManySpaces };

    explicit GuildAliasValidatorException(ValidatorReason reason) : Exception({}), Reason(reason) {}

    ValidatorReason Reason;
};

/// The same for a description.
class GuildDescriptionValidatorException : public Exception {
public:
    enum class ValidatorReason { TooLong, InvalidCharacters, TooManySpaces };

    explicit GuildDescriptionValidatorException(ValidatorReason reason) : Exception({}), Reason(reason) {}

    ValidatorReason Reason;
};

/// Each check throws an `InvalidDataException`.
namespace GuildValidators {

inline constexpr std::size_t MinAliasLength = 5;
inline constexpr std::size_t MaxAliasLength = 25;
inline constexpr std::size_t MaxDescriptionLength = 140;

/// ASCII letters, digits and the blank.
bool IsAliasCharacter(char32_t character) noexcept;
/// Those, common punctuation and accented vowels.
bool IsDescriptionCharacter(char32_t character) noexcept;

void IsGuildIdValid(std::int64_t guildId);
void IsAliasValid(std::string_view guildAlias);
void IsDescriptionValid(std::string_view guildDescription);
void IsIconIdValid(std::int64_t guildIconId);
void IsLocationCodeValid(std::string_view guildLocationCode);

}  // namespace GuildValidators

}  // namespace OvrinNet::WebServices
