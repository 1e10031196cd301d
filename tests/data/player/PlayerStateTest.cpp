/*
 * Tests the functions that read and update a player's state: levels looked up in curves, teams,
 * and objectives. States hang together by shared pointers, so much of the checking is about
 * copies: a change to a copy, or to a state after an update, must not reach the object it came
 * from. Missing keys and indexes out of range throw.
 */
#include <gmock/gmock.h>

#include "core/errors/Errors.h"
#include "data/CharacterTeamState.h"
#include "data/EventsState.h"
#include "data/FactionTeamsState.h"
#include "data/MilestoneEventsChangesPayload.h"
#include "data/ObjectiveState.h"
#include "data/ObjectivesChangesPayload.h"
#include "data/PlayerLevelConfig.h"
#include "data/QuestsChangesPayload.h"
#include "data/QuestsState.h"
#include "data/TeamState.h"
#include "data/TeamsState.h"
#include "data/player/Objectives.h"
#include "data/player/PlayerLevels.h"
#include "data/player/Teams.h"
#include "tests/data/kit/Curve.h"

namespace Havrel {
namespace {

TEST(PlayerLevels, FollowTheCurves) {
    PlayerLevelConfig config;
    config.CumulativeXpPerLevel = Curve({0, 100, 300});
    config.RequiredXpPerLevel = Curve({0, 100, 200});
    config.MaxCampaignEnergyPerLevel = Curve({10, 12});
    // A level begins exactly at its cumulative value: 99 is still level 1 and 100 is level 2.
    // Beyond the last value the level stays at 3.
    for (const auto& [xp, level] : {std::pair(0, 1), {99, 1}, {100, 2}, {300, 3}, {10000, 3}}) {
        EXPECT_EQ(GetPlayerLevel(config, xp), level) << xp;
    }
    EXPECT_EQ(GetCumulativeXpForLevel(config, 2), 100);
    EXPECT_EQ(GetCumulativeXpForLevel(config, 9), 300);
    // The requirement is that of the step to the next level, so level 1 reads the second value,
    // 100. The last level has no next one and keeps 200.
    EXPECT_EQ(GetRequiredXpForLevel(config, 1), 100);
    EXPECT_EQ(GetRequiredXpForLevel(config, 3), 200);
    EXPECT_EQ(GetMaxCampaignEnergyForLevel(config, 1), 10);
    EXPECT_EQ(GetMaxCampaignEnergyForLevel(config, 5), 12);
    // Levels too high are held at the end of the curve, but a level below 1 throws.
    EXPECT_THROW(GetMaxCampaignEnergyForLevel(config, 0), IndexOutOfRangeException);
    config.RequiredXpPerLevel = Curve({0, 100});
    EXPECT_EQ(GetRequiredXpForLevel(config, 2), 100) << "the curve is too short";
}

TEST(Teams, AreEditedAsCopies) {
    auto team = std::make_shared<TeamState>();
    for (const char* uid : {"ann", "", "bob"}) {
        auto slot = std::make_shared<CharacterTeamState>();
        // The second slot stays without a character, so the team has three slots but two members.
        if (*uid) slot->Character = DataReference(uid);
        team->CharacterTeamStates.push_back(std::move(slot));
    }
    EXPECT_EQ(GetMemberCount(*team), 2);
    EXPECT_TRUE(IsCharacterInTeam(*team, "bob"));

    auto ofFaction = std::make_shared<FactionTeamsState>();
    ofFaction->Teams = {team};
    TeamsState teams;
    teams.FactionsTeams = {{"heroes", ofFaction}};
    // The same team hangs in both maps, so either change to the copy below would show in its
    // member count if the slots were shared.
    teams.RestrictedTeams = {{"narrow", team}};
    const auto copy = GetCopy(teams);
    GetCurrentTeamForFaction(*copy, "heroes")->CharacterTeamStates[0]->Character.reset();
    copy->RestrictedTeams["narrow"]->CharacterTeamStates.clear();
    EXPECT_EQ(GetMemberCount(*team), 2);

    // The faction has one team, so 0 is the only valid index, and these two lie just outside on
    // either side.
    for (const int index : {-1, 1}) {
        ofFaction->CurrentFactionTeamIndex = index;
        EXPECT_THROW(GetCurrentTeamForFaction(teams, "heroes"), IndexOutOfRangeException);
    }
    EXPECT_THROW(GetCurrentTeamForFaction(teams, "villains"), KeyNotFoundException);
}

TEST(Objectives, TakeOverWhatHasChanged) {
    const auto progress = [](int steps) {
        auto state = std::make_shared<ObjectiveState>();
        state->CurrentProgress = steps;
        return state;
    };
    QuestsState quests;
    const auto former = progress(1);
    quests.QuestStates = {{"a", former}, {"b", progress(2)}};
    quests.DailyQuestEndTimestamp = 10;

    auto changes = std::make_shared<QuestsChangesPayload>();
    changes->ChangedQuestStates = {{"b", progress(3)}, {"c", progress(4)}};
    changes->ChangedWeeklyTimestamp = 20;
    ObjectivesChangesPayload payload;
    // Neither a null payload nor one without quest changes alters anything.
    ApplyQuestChanges(quests, nullptr);
    ApplyQuestChanges(quests, &payload);
    payload.QuestsChangesPayload = changes;
    ApplyQuestChanges(quests, &payload);

    EXPECT_EQ(quests.DailyQuestEndTimestamp, 10);
    EXPECT_EQ(quests.WeeklyQuestEndTimestamp, 20);
    std::string found;
    for (const auto& [uid, state] : quests.QuestStates)
        found += uid + std::to_string(state->CurrentProgress);
    // Quest a is untouched, b goes from 2 to 3, and c is added.
    EXPECT_EQ(found, "a1b3c4");
    quests.QuestStates["a"]->CurrentProgress = 9;
    // The update replaces even the unchanged state of a with a copy, so the object that was there
    // before keeps its 1.
    EXPECT_EQ(former->CurrentProgress, 1);
    GetCopy(quests)->QuestStates["a"]->CurrentProgress = 0;
    EXPECT_EQ(quests.QuestStates["a"]->CurrentProgress, 9);

    changes->ChangedDailyTimestamp = 30;
    // A timestamp of 0 means no change, so the weekly end stays at 20 while the daily one moves to
    // 30.
    changes->ChangedWeeklyTimestamp = 0;
    ApplyQuestChanges(quests, &payload);
    EXPECT_EQ(quests.DailyQuestEndTimestamp, 30);
    EXPECT_EQ(quests.WeeklyQuestEndTimestamp, 20);

    EventsState events;
    MilestoneEventsChangesPayload milestones;
    milestones.ChangedMilestoneEventStates = {{"event", progress(5)}};
    UpdateMilestoneEventStates(events, milestones);
    EXPECT_EQ(events.MilestoneEventStates["event"]->CurrentProgress, 5);
}

}  // namespace
}  // namespace Havrel
