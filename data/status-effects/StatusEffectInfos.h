#pragma once

#include <cstdint>
#include <span>
#include <string_view>

#include "core/Namespaces.h"

namespace Havrel {

struct StatusEffectConfig;
struct StatusEffectsInfo;

/// How a status is shown, and the tag by which it was found. Nothing found gives 0 and null.
struct StatusEffectInfoWithTag {
    std::int32_t Tag = 0;
    const StatusEffectsInfo* Info = nullptr;

    bool IsValid() const noexcept { return Info; }
};

/// What the configuration says of a tag, or null.
const StatusEffectsInfo* GetStatusEffectInfoFromTag(const StatusEffectConfig& config, std::int32_t tag);

/// What it says of the first tag that it knows. A status that has tags but none of which is known is
/// reported, as are tags without a name; for that the type of the effect and the name of its ability are
/// needed.
StatusEffectInfoWithTag GetStatusEffectInfoWithTag(const StatusEffectConfig& config,
                                                   std::span<const std::int32_t> tags,
                                                   std::string_view effectType, std::string_view abilityName);

struct StatusEffectTexts {
    std::string_view TitleKey;
    std::string_view DescriptionKey;
};

/// The texts for a good or a bad status, whichever the tags say; empty for neither.
StatusEffectTexts GetTitleAndDescription(const StatusEffectInfoWithTag& found,
                                         std::span<const std::int32_t> tags);

}  // namespace Havrel
