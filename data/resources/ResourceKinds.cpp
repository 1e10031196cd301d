/*
 * Tests a resource against the three record classes of the profile, one after the other; a
 * resource of another class gives false.
 */
#include "data/resources/ResourceKinds.h"

#include "data/PlayerProfileFrameData.h"
#include "data/PlayerProfilePortraitData.h"
#include "data/PlayerProfileTitleData.h"
#include "serialization/records/RecordCast.h"

namespace Havrel {

bool IsPlayerProfileResource(const ResourceData& resource) noexcept {
    return Is<PlayerProfileTitleData>(resource) || Is<PlayerProfilePortraitData>(resource) ||
           Is<PlayerProfileFrameData>(resource);
}

}  // namespace Havrel
