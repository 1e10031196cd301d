#pragma once

#include <cstdint>
#include <string_view>

#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "models/resources/ResourceModel.h"

namespace Havrel {

/// What training, crafting and equipping are paid with.
inline constexpr std::string_view CreditsUid =
    PseudoEnumConverter::GetUid(PseudoEnums::CurrencyType::SC_Credits);

inline std::int64_t GetCredits(const ResourceModel& resources) {
    return resources.GetResourceAmount(CreditsUid);
}

}  // namespace Havrel
