/*
 * Checks that title and portrait are updated independently: an empty uid keeps the old title while
 * the portrait of the same call is still replaced.
 */
#include <gtest/gtest.h>

#include "data/PublicPlayerState.h"
#include "data/profile/PublicProfile.h"

namespace Havrel {
namespace {

TEST(PublicProfile, AnEmptyUidChangesNothing) {
    PublicPlayerState player;
    player.PlayerTitle = DataReference("champion");
    UpdateEquippedTitleAndPortrait(player, "", "owl");
    EXPECT_EQ(player.PlayerTitle, DataReference("champion"));
    EXPECT_EQ(player.PlayerPortrait, DataReference("owl"));
}

}  // namespace
}  // namespace Havrel
