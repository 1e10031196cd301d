#include "runtime-kit/extensions/DictionaryExtensions.h"

#include <fmt/core.h>

#include "core/errors/Errors.h"
#include "engine/log/Debug.h"

namespace Brannoc::Detail {

void ThrowMissingKey(const std::string& key) {
    throw KeyNotFoundException(fmt::format("The key '{}' was not present in the dictionary", key));
}

void LogDuplicateKey(const std::string& key) { Debug::LogError(fmt::format("Key {} already exists!", key)); }

}  // namespace Brannoc::Detail
