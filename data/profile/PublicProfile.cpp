/*
 * Replaces the equipped title and portrait independently of each other: each uid that isn't empty
 * becomes a new DataReference, so a call may change both, one or neither.
 */
#include "data/profile/PublicProfile.h"

#include <string>

#include "data/PublicPlayerState.h"

namespace Havrel {

void UpdateEquippedTitleAndPortrait(PublicPlayerState& player, std::string_view titleUid,
                                    std::string_view portraitUid) {
    if (!titleUid.empty()) player.PlayerTitle = DataReference(std::string(titleUid));
    if (!portraitUid.empty()) player.PlayerPortrait = DataReference(std::string(portraitUid));
}

}  // namespace Havrel
