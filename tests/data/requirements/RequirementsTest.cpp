/*
 * Checks the search of a requirement list for given classes. Normally one match is enough; with
 * exclusive set, each entry has to match. An empty list fails both ways, although "all entries
 * match" would be true of it in the strict sense.
 */
#include <gtest/gtest.h>

#include "data/LevelRequirement.h"
#include "data/TutorialRequirement.h"
#include "data/requirements/Requirements.h"

namespace Havrel {
namespace {

TEST(Requirements, AreSearchedForTheirClass) {
    using List = std::vector<std::shared_ptr<const Requirement>>;
    // Also relies on the default requirement being a LevelRequirement, since it has to match that
    // class below.
    const auto level = DefaultRequirement();
    const auto tutorial = std::make_shared<TutorialRequirement>();
    const struct {
        List Requirements;
        bool IsAnyLevel, AreAllLevels;
    } cases[] = {{{}, false, false},
                 {{level}, true, true},
                 {{level, tutorial}, true, false},
                 {{tutorial}, false, false}};
    for (const auto& [requirements, isAnyLevel, areAllLevels] : cases) {
        const auto contains = [&](bool exclusive) {
            // Classes are told apart by the address of their WireType, so a pointer to it is
            // passed.
            return RequirementListContainsAnyType(requirements, {&LevelRequirement::WireType}, exclusive);
        };
        EXPECT_EQ(contains(false), isAnyLevel);
        EXPECT_EQ(contains(true), areAllLevels);
    }
}

}  // namespace
}  // namespace Havrel
