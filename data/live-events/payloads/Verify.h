#pragma once

#include <algorithm>
#include <string>
#include <string_view>

#include "core/Namespaces.h"

namespace Havrel {

/// Gives the condition back, and adds the message to the error when it doesn't hold.
inline bool Verify(bool condition, std::string_view message, std::string& error) {
    if (!condition) error += message;
    return condition;
}

/// Stops at the first that isn't.
template <class Records>
bool AreValid(const Records& records, std::string& error) {
    return std::ranges::all_of(records, [&](const auto& record) { return record.IsValid(error); });
}

/// Asks all of them, to have all their messages.
template <class Records>
bool ValidateAll(const Records& records, std::string& error) {
    return std::ranges::count_if(records, [&](const auto& record) { return !record.IsValid(error); }) == 0;
}

}  // namespace Havrel
