/*
 * Checks that a tracking id splits at slashes with empty parts kept, so that the second part
 * remains the one GetTrackingId returns.
 */
#include <gmock/gmock.h>

#include "core/errors/Errors.h"
#include "data/live-events/EventIds.h"

namespace Havrel {
namespace {

TEST(EventIds, KeepTheirPlacesWhenOneIsEmpty) {
    EXPECT_THAT(GetEventIds("campaign//own"), testing::ElementsAre("campaign", "", "own"));
    EXPECT_EQ(GetTrackingId("campaign/tracked/own"), "tracked");
    EXPECT_EQ(GetTrackingId("campaign/tracked"), "tracked");
    EXPECT_THROW(GetTrackingId("campaign"), IndexOutOfRangeException);
}

}  // namespace
}  // namespace Havrel
