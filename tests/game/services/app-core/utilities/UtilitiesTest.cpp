/*
 * Checks small helpers by tables of examples: comparing texts with numbers in them, spacing out
 * names, and choosing where data is loaded from.
 */
#include <gtest/gtest.h>

#include "game/services/app-core/databases/DataLoadSettings.h"
#include "game/services/app-core/utilities/NaturalComparer.h"
#include "game/services/app-core/utilities/PascalCase.h"

namespace Havrel {
namespace {

TEST(NaturalCompare, ReadsRunsOfDigitsAsNumbers) {
    const std::pair<const char*, const char*> ascending[] = {
        {"item2", "item10"}, {"9", "10"}, {"a2b9", "a2b11"}, {"a10", "b2"}, {"a1", "a99999999999"}};
    for (const auto& [lesser, greater] : ascending) {
        EXPECT_LT(NaturalCompare(lesser, greater), 0) << lesser;
        EXPECT_GT(NaturalCompare(greater, lesser), 0) << lesser;
    }
    // A text that is the beginning of the other counts as equal.
    EXPECT_EQ(NaturalCompare("item", "item2"), 0);
}

TEST(PascalCase, OnlyCapitalsWithinAWordGetABlank) {
    // A digit gets no blank before it, but a capital after a digit does, and an existing blank is
    // not doubled.
    const std::pair<const char*, const char*> cases[] = {
        {"LiveOps", "Live Ops"}, {"Live Ops", "Live Ops"}, {"PvP2Go", "Pv P2 Go"}, {"", ""}};
    for (const auto& [text, spaced] : cases)
        EXPECT_EQ(PascalCaseToSpaceSeparatedString(text), spaced);
}

TEST(DataLoadSettings, CannotBeTalkedIntoThePlayersOwnRecords) {
    // The request for User is ignored, and the mode stays Remote.
    DataLoadSettings::SetLoadMode(DataLoadSettings::Mode::User);
    EXPECT_EQ(DataLoadSettings::GetCurrentLoadMode(), DataLoadSettings::Mode::Remote);
}

}  // namespace
}  // namespace Havrel
