#pragma once

#include <optional>
#include <span>
#include <string>

#include "data/presentation/tooltips/ItemTooltipAssets.h"

namespace Havrel {

struct ResourceData;

/// None for a resource that no tooltip explains.
std::optional<TooltipItem> TooltipItemOf(const ResourceData& resource);

/// The icon, name and lines of use of every kind but support items.
std::shared_ptr<const ItemTooltipAssets> MakeItemTooltipAssets();

/// One line for each key, for a dynamic text.
std::string UsageText(std::span<const std::string> keys);
/// The name of a character's shards, likewise.
std::string ShardsName(std::string_view characterNameKey);

}  // namespace Havrel
