/*
 * Builds the message for a duplicate uid from the record's uid, or an empty text without one, and
 * its runtime class.
 */
#include "data/database/DataAlreadyCachedException.h"

#include <fmt/format.h>

#include "core/errors/TypeName.h"
#include "data/BaseData.h"

namespace Havrel {

DataAlreadyCachedException::DataAlreadyCachedException(const BaseData& data)
    : Exception(fmt::format("The data '{}' of type '{}' already exists in cache", data.Uid.value_or(""),
                            ShortTypeName(typeid(data)))) {}

}  // namespace Havrel
