#pragma once

#include <cstdint>
#include <fmt/format.h>
#include <string_view>

#include "core/errors/Errors.h"

// Checks of what a command is about to send. Each throws an `InvalidDataException` to say what is wrong.

namespace OvrinNet::WebServices::ValidatorHelper {

template <class... Arguments>
void Require(bool holds, fmt::format_string<Arguments...> message, Arguments&&... arguments) {
    if (!holds) throw InvalidDataException(fmt::format(message, std::forward<Arguments>(arguments)...));
}

/// It has to be somebody else's.
void IsAccountIdValid(std::int64_t accountId, std::int64_t ownAccountId);

/// Somewhere in the text there have to be three word characters, "#" and four digits.
void IsGamerIdValid(std::string_view gamerId);

}  // namespace OvrinNet::WebServices::ValidatorHelper
