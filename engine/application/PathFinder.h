#pragma once

#include <optional>
#include <string>

#include "core/Namespaces.h"

/// The application's folders, as absolute paths.
namespace Ovrin::PathFinder {

/// What came with the game; only read.
std::string Data();
/// What the game keeps from run to run.
std::string PersistentData();
/// What the system may clear away at any time.
std::string TemporaryCache();

/// Where a phone tells its own memory from a card that may be absent. Elsewhere there is only the one.
std::string PersistentDataInternal();
std::optional<std::string> PersistentDataExternal();
std::string TemporaryCacheInternal();
std::optional<std::string> TemporaryCacheExternal();

}  // namespace Ovrin::PathFinder
