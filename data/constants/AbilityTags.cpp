/*
 * Leads from a tag's hash back to its name, through a table filled from the tag list on first use.
 */
#include "data/constants/AbilityTags.h"

namespace Havrel::AbilityTags {

const OrderedDictionary<std::int32_t, std::string_view>& StatusEffectsHashToString() {
#define HV_ABILITY_TAG(name) {name##Hash, name},
    static const OrderedDictionary<std::int32_t, std::string_view> names{HV_ABILITY_TAGS(HV_ABILITY_TAG)};
#undef HV_ABILITY_TAG
    return names;
}

}  // namespace Havrel::AbilityTags
