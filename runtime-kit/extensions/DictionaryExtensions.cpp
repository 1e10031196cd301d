/*
 * Reports a key already present, keeping formatting and logging out of the header's templates.
 */
#include "runtime-kit/extensions/DictionaryExtensions.h"

#include <fmt/core.h>

#include "engine/log/Debug.h"

namespace Brannoc::Detail {

void LogDuplicateKey(const std::string& key) { Debug::LogError(fmt::format("Key {} already exists!", key)); }

}  // namespace Brannoc::Detail
