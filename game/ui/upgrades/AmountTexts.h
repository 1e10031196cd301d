#pragma once

#include <cstdint>
#include <string>

#include "core/Namespaces.h"

namespace Havrel {

class ResourceModel;

namespace AmountTexts {

/// "3/5". What is too little stands out.
std::string OwnedOfNeeded(std::int64_t owned, std::int64_t needed);
/// "+3". Nothing counts as a loss.
std::string Signed(int difference);
/// The power, and behind it the one that is in reach, if that is higher.
std::string WithPreview(int power, int preview);
/// The text of the key, with the level as "CharLvl".
std::string WithCharacterLevel(std::string_view key, int level);
/// For a button that takes credits: what the key says, and the price unless there is none.
std::string WithPrice(std::string_view key, std::int64_t credits, const ResourceModel& resources);

}  // namespace AmountTexts

}  // namespace Havrel
