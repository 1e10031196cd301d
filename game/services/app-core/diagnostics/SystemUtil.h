#pragma once

#include <string>

#include "engine/math/Color.h"

/// Which of the game's environments the client talks to, told by the name of its game server. The setting
/// "EnvironmentHostPrefix" is what stands before the environment in such a name.
namespace Havrel::SystemUtil {

enum class Environment { Invalid, Test, Polish, Stage, LiveOps, Prod };

std::string GetServerUrl();
/// The whole host for one without the prefix.
std::string GetEnvironmentString();
Environment GetEnvironment();
Color GetEnvironmentColor();
/// As rich text.
std::string GetColoredEnvironmentString();

}  // namespace Havrel::SystemUtil
