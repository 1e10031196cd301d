#include "support/collections/OrderedDictionary.h"

#include <fmt/core.h>

#include "core/errors/Errors.h"

namespace Ovrin::Detail {

void ThrowMissingKey(std::string_view key) {
    throw KeyNotFoundException(fmt::format("The key '{}' was not present in the dictionary", key));
}

void ThrowDuplicateKey(std::string_view key) {
    throw ArgumentException(fmt::format("The key '{}' has already been added.", key), "key");
}

}  // namespace Ovrin::Detail
