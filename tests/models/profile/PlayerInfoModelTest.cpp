/*
 * Checks the player's profile: the order of titles, the frame on show and the bar of experience.
 * The fixture starts the small player's models and keeps a private state, with what is owned, and
 * a public one, with what is equipped. Tests fill these two, hand them to the model through
 * Initialize and ApplyStateData, and may change them later through the shared pointers.
 */
#include <gmock/gmock.h>
#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "data/DataReference.h"
#include "data/IntCurve.h"
#include "data/PlayerLevelConfig.h"
#include "data/PlayerProfileFrameData.h"
#include "data/PlayerProfileState.h"
#include "data/PlayerProfileTitleData.h"
#include "data/ProfileResourceItem.h"
#include "data/PublicPlayerState.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "data/pseudo-enums/PseudoEnums.h"
#include "models/profile/PlayerInfoModel.h"
#include "tests/data/kit/Make.h"
#include "tests/data/kit/RecordedReports.h"
#include "tests/models/kit/SmallPlayer.h"

namespace Havrel {
namespace {

using testing::ElementsAre;

std::shared_ptr<const ProfileResourceItem> Owned(const char* uid, int time) {
    return Make<ProfileResourceItem>([&](auto& item) {
        item.ResourceItem = DataReference(uid);
        item.AcquisitionTimestamp = time;
    });
}

std::vector<std::string> Listed(const auto& elements) {
    std::vector<std::string> uids;
    for (const auto& element : elements)
        uids.push_back(element->Uid());
    return uids;
}

class PlayerInfoModelTest : public testing::Test, protected SmallPlayer {
protected:
    // Runs after the members are made, so Player gets the address of Resources before they are
    // initialised.
    PlayerInfoModelTest() { Start(); }

    const std::shared_ptr<PlayerProfileState> Private = std::make_shared<PlayerProfileState>();
    const std::shared_ptr<PublicPlayerState> Public = std::make_shared<PublicPlayerState>();
    PlayerInfoModel Player{&Database, &Resources};
};

TEST_F(PlayerInfoModelTest, ListsTheEquippedTitleFirstAndNewOnesUntilTheServerKnowsThem) {
    for (const char* uid : {"worn", "old", "recent", "fresh"})
        Database.Add<PlayerProfileTitleData>(uid);
    // "gone" is owned but has no title record, so it is reported. "fresh" has a record but is not
    // owned yet.
    Private->Titles = {{Owned("old", 10), Owned("gone", 15), Owned("worn", 5), Owned("recent", 30)}};
    Public->PlayerTitle = DataReference("worn");
    RecordedReports reports;
    Player.Initialize(Private);
    Player.ApplyStateData(Public);
    EXPECT_THAT(reports.Take(), testing::Contains("title in player state not found gone"));

    // Of the owned titles, "recent" with time 30 is later than 20 and counts as new, while "old"
    // with time 10 does not.
    Player.AddNewTitles(Player.TitleInventory.AllExistingElements(), 20);
    // "worn" comes first because it is equipped, although its time of 5 is the earliest; the new
    // titles follow, and "old" is last.
    EXPECT_THAT(Listed(Player.TitleInventory.UnlockedElementList()),
                ElementsAre("worn", "recent", "fresh", "old"));
    // Seen titles stop being new once the private state has them. "fresh" is not in it and stays
    // new.
    Player.UpdateTitleSeen();
    EXPECT_THAT(Listed(Player.TitleInventory.NewlyUnlockedElements()), ElementsAre("fresh"));

    // The model shares this state, so the added title is found without another Initialize, and its
    // time of 40 is taken over.
    Private->Titles->push_back(Owned("fresh", 40));
    Player.UpdateTitleSeen();
    EXPECT_TRUE(Player.TitleInventory.NewlyUnlockedElements().empty());
    EXPECT_EQ(Player.TitleInventory.PlayerElements()["fresh"]->UnlockTimestamp, 40);
}

TEST_F(PlayerInfoModelTest, ShowsTheFrameThatIsPreviewedOrElseEquipped) {
    Database.Add<PlayerProfileFrameData>("gold");
    Database.Add<PlayerProfileFrameData>("iron");
    Private->Frames = {{Owned("iron", 1)}};
    Public->PlayerFrame = DataReference("iron");
    Player.Initialize(Private);
    Player.ApplyStateData(Public);

    EXPECT_TRUE(Player.FrameInventory.Contains("iron"));
    EXPECT_EQ(Player.GetFrame()->Uid, "iron");
    // A preview goes before the equipped frame, even when the player does not own it.
    Player.TemporaryFrameEquipped = "gold";
    EXPECT_EQ(Player.GetFrame()->Uid, "gold");
}

TEST_F(PlayerInfoModelTest, FillsTheBarOfExperienceUntilLevelFifty) {
    auto& config = Database.Add<PlayerLevelConfig>("player levels");
    // Each of 60 levels needs 100 points, so the cumulative curve runs 0, 100, 200 and so on.
    config.RequiredXpPerLevel = Make<IntCurve>([](auto& curve) { curve.Curve.assign(60, 100); });
    config.CumulativeXpPerLevel = Make<IntCurve>([](auto& curve) {
        for (int level = 0; level < 60; ++level)
            curve.Curve.push_back(100 * level);
    });

    // 125 is 25 past the entry of 100, a quarter of the next level, and 4850 is halfway from 4800
    // to 4900. 4910 is past 4900, the fiftieth entry, so the bar is full instead of at 0.1. These
    // fractions are exact in binary, so they can be compared for equality.
    for (const auto& [xp, progress] : {std::pair(100, 0.f), {125, 0.25f}, {4850, 0.5f}, {4910, 1.f}}) {
        // Start gave Held to Resources, so a change here reaches the player model.
        Held->Resources.Set(PseudoEnumConverter::GetUid(PseudoEnums::Milestone::XP_Player), xp);
        EXPECT_EQ(Player.GetExpProgress(), progress) << xp;
    }
}

}  // namespace
}  // namespace Havrel
