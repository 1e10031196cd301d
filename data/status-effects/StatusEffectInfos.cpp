/*
 * Resolves status tags in two steps: the hash gives a name, and the name gives an entry of the
 * configuration. The search over several tags stops at the first that passes both steps. Its
 * result then goes, with the same tags, to the choice of texts. Those are views into the strings
 * of the entry, so the entry has to outlive them.
 */
#include "data/status-effects/StatusEffectInfos.h"

#include <algorithm>
#include <fmt/format.h>

#include "data/StatusEffectConfig.h"
#include "data/StatusEffectsInfo.h"
#include "data/constants/AbilityTags.h"
#include "data/logging/HvLogger.h"

namespace Havrel {

const StatusEffectsInfo* GetStatusEffectInfoFromTag(const StatusEffectConfig& config, std::int32_t tag) {
    const auto* name = AbilityTags::StatusEffectsHashToString().Find(tag);
    return name ? config.StatusEffectsMap.FindObject(*name) : nullptr;
}

StatusEffectInfoWithTag GetStatusEffectInfoWithTag(const StatusEffectConfig& config,
                                                   std::span<const std::int32_t> tags,
                                                   std::string_view effectType,
                                                   std::string_view abilityName) {
    const auto warn = [&](std::string_view what) {
        HvLogger::LogWarning(fmt::format("{}: [EffectType: {} Ability:{}]", what, effectType, abilityName));
    };
    for (const std::int32_t tag : tags) {
        if (const auto* name = AbilityTags::StatusEffectsHashToString().Find(tag)) {
            // A name that the configuration lacks is passed over without a warning of its own.
            // With an unknown hash followed by a configured tag, one warning is logged and the
            // second tag is returned.
            if (const StatusEffectsInfo* info = config.StatusEffectsMap.FindObject(*name)) return {tag, info};
        } else {
            warn("Unexpected tag hash");
        }
    }
    // Having no tags at all is no failure and stays silent.
    if (!tags.empty()) warn("Failed to find status info for any tags");
    return {};
}

StatusEffectTexts GetTitleAndDescription(const StatusEffectInfoWithTag& found,
                                         std::span<const std::int32_t> tags) {
    const auto has = [&](std::int32_t tag) { return std::ranges::count(tags, tag) > 0; };
    const auto text = [](const std::optional<std::string>& key) {
        return key ? std::string_view(*key) : std::string_view();
    };
    // Tested first, so tags that hold both hashes get the buff texts. A key that isn't set becomes
    // an empty view.
    if (found.Info && has(AbilityTags::PositiveHash)) {
        return {text(found.Info->BuffTitleLocKey), text(found.Info->BuffDescriptionLocKey)};
    }
    if (found.Info && has(AbilityTags::NegativeHash)) {
        return {text(found.Info->DebuffTitleLocKey), text(found.Info->DebuffDescriptionLocKey)};
    }
    return {};
}

}  // namespace Havrel
