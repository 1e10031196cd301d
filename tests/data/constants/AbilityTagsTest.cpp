/*
 * Pins the hashes of texts and named tags to fixed signed numbers, and checks that the status
 * effect table leads from hash back to name.
 */
#include <gtest/gtest.h>

#include "data/constants/AbilityTags.h"

namespace Havrel::AbilityTags {
namespace {

TEST(AbilityTags, HashAsTheDesignDataDoes) {
    EXPECT_EQ(HashOf(u""), 371857150);
    EXPECT_EQ(HashOf(u"abc"), 1099313834);
    EXPECT_EQ(NegativeHash, 712343951);
    EXPECT_EQ(StunHash, -723135618);
    EXPECT_EQ(StatusEffectsHashToString().size(), 59u);
    EXPECT_EQ(StatusEffectsHashToString()[OlvessaPassiveTagHash], "OlvessaPassiveTag");
}

}  // namespace
}  // namespace Havrel::AbilityTags
