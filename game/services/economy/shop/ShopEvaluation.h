#pragma once

#include "core/Namespaces.h"

namespace Havrel {

class RequirementService;
class ShopModel;

/// Makes available the offers whose requirements are met by now, and then the tabs that have any. Nothing is
/// ever taken back.
void EvaluateShopModels(ShopModel& shop, const RequirementService& requirements);

}  // namespace Havrel
