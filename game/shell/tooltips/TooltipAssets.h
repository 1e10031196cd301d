#pragma once

#include <span>

#include "game/ui/widgets/builder/Templates.h"

namespace Havrel {

std::span<const TemplateRow> TooltipTemplates();

/// The templates, for start-up.
void RegisterTooltipAssets();

}  // namespace Havrel
