#pragma once

#include <span>
#include <string_view>

#include "engine/bundles/AssetRecipe.h"

namespace Ostrel {

struct BuiltInKind {
    std::string_view Name;
    Asset (*Make)(const AssetRecipe& recipe);
};

/// The kinds of asset that the engine makes by itself.
std::span<const BuiltInKind> BuiltInKinds();

}  // namespace Ostrel
