#pragma once

#include <memory>

#include "data/pseudo-enums/PseudoEnums.h"

namespace Havrel {

class Context;
struct FeatureData;

/// Null when the design has no such record.
std::shared_ptr<const FeatureData> FeatureOf(Context& context, PseudoEnums::Feature feature);
/// Released and switched on.
bool IsActive(Context& context, PseudoEnums::Feature feature);
/// And the player meets its requirements.
bool CheckFeature(Context& context, PseudoEnums::Feature feature);

}  // namespace Havrel
