/*
 * Logs why Get has no fitting record; nothing is thrown, so that Get can go on to return null.
 */
#include "data/database/IDatabaseService.h"

#include <fmt/format.h>

#include "core/errors/TypeName.h"
#include "data/logging/HvLogger.h"

namespace Havrel {

void IDatabaseService::ReportMissing(std::string_view uid, const BaseData* found,
                                     const std::type_info& asked) {
    if (!found) return HvLogger::LogError(fmt::format("the data for uid '{}' cannot be found.", uid));
    // The exception only carries the message to the log. The typeid of the dereferenced record
    // names its actual class, not BaseData.
    HvLogger::LogException(InvalidCastException(
        fmt::format("the uid '{}' belongs to {} - {} and cant be casted to {}", uid,
                    ShortTypeName(typeid(*found)), found->FriendlyName.value_or(""), ShortTypeName(asked))));
}

}  // namespace Havrel
