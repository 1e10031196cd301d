#pragma once

#include <string_view>

#include "backend/services/gamer-ids/GamerIdInformation.h"
#include "backend/services/gamer-ids/GetGamerId.h"

namespace OvrinNet::WebServices {

/// Lies within the `InvalidDataException` of a bad alias, so that a screen can say what is wrong with it.
class GamerIdValidatorException : public Exception {
public:
    enum class ValidatorReason { TooSmall, TooLong, InvalidCharacters, TooManyChanges };

    explicit GamerIdValidatorException(ValidatorReason reason) : Exception({}), Reason(reason) {}

    ValidatorReason Reason;
};

namespace GamerIdValidators {

inline constexpr std::size_t MinAliasLength = 3;
inline constexpr std::size_t MaxAliasLength = 16;
inline constexpr std::int64_t MinIconIdRange = 0;
inline constexpr std::int64_t MaxIconIdRange = 63535;
inline constexpr std::size_t MaxAddInfoCharacters = 500;
inline constexpr std::size_t MaxAccountIds = 100;

/// Throws an `InvalidDataException` unless the player may take this alias.
void IsAliasValid(std::string_view alias, int remainingTries);

}  // namespace GamerIdValidators

GamerIdState ToGamerIdState(GetGamerIdResponse::State state);

}  // namespace OvrinNet::WebServices
