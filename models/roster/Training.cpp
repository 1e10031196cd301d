/*
 * Works out what training to a level takes, and how far the player's items and credits go. The
 * helpers choose the items and PlanOf totals them into a TrainingPlan. The affordable level is
 * found by building a plan for one level after another from the cap down, the reached level from
 * the XpSpent of a single plan. Nothing is spent or stored here, so a plan holds only for the
 * resources it was computed from.
 */
#include "models/roster/Training.h"

#include <algorithm>

#include "data/StrongholdXpResource.h"
#include "data/XpResource.h"
#include "data/constants/GameConstants.h"
#include "models/profile/PlayerInfoModel.h"
#include "models/resources/Credits.h"
#include "models/resources/XpItems.h"
#include "models/roster/CharacterManagementHelper.h"
#include "models/roster/RosterCharacterModel.h"
#include "models/strongholds/StrongholdManagementHelper.h"
#include "models/strongholds/StrongholdModel.h"

namespace Havrel {

namespace {

template <class Item>
TrainingPlan PlanOf(const ResourceModel& resources, const ResourceAmounts<Item>& chosen, int xpNeeded) {
    TrainingPlan plan{.XpNeeded = xpNeeded, .Price = GetCreditCost(chosen)};
    for (const auto& [item, count] : chosen) {
        plan.Items.Set(*item->Uid, count);
        // XpOwned counts the whole stock of a chosen kind, XpSpent only the chosen count: with 8
        // owned, 3 chosen and 100 points each, they grow by 800 and 300.
        plan.XpOwned += resources.GetResourceAmount(*item->Uid) * item->Points;
        plan.XpSpent += count * item->Points;
    }
    return plan;
}

// Searches downwards, so the first level that holds is the highest one. With current 10, cap 15
// and a condition that holds up to 12, it tests 15, 14, 13 and 12. The current level is the
// fallback and is never tested.
int HighestLevelWhere(int current, int cap, const auto& holds) {
    int level = cap;
    while (level > current && !holds(level))
        --level;
    // A cap below the current level skips the loop; the maximum then keeps the answer from
    // dropping under the present level.
    return std::max(level, current);
}

int LevelReachedWith(std::int64_t xp, const auto& model, int cap) {
    if (xp <= 0) return model.Level();
    return HighestLevelWhere(model.Level(), cap,
                             [&](int level) { return model.GetXpNeededForLevelFromCurrentXp(level) <= xp; });
}

}  // namespace

TrainingPlan PlanTraining(const ResourceModel& resources, const RosterCharacterModel& character, int level) {
    TrainingPlan plan = PlanOf(
        resources, CharacterManagementHelper::GetOwnedResourcesNeededForLevel(resources, character, level),
        character.GetXpNeededForLevelFromCurrentXp(level));
    // Items that fall short cover only part of the way, so their own cost is replaced by the
    // helper's figure for the level.
    if (!plan.Reaches())
        plan.Price = CharacterManagementHelper::GetCreditCostForLevel(resources, character, level);
    return plan;
}

TrainingPlan PlanTraining(const ResourceModel& resources, const StrongholdModel& stronghold, int level) {
    return PlanOf(resources,
                  StrongholdManagementHelper::GetResourcesNeededForLevel(resources, stronghold, level),
                  stronghold.GetXpNeededForLevelFromCurrentXp(level));
}

int GetTrainingCap(const PlayerInfoModel& player, int maxLevel) {
    // The limit of maxLevel is applied last and therefore wins: player level 30 with maxLevel 25
    // gives 25.
    return std::min(std::max(player.CachedPlayerLevel(), GameConstants::MinTrainLevel), maxLevel);
}

int GetAffordableLevel(const ResourceModel& resources, const RosterCharacterModel& character, int cap) {
    return HighestLevelWhere(character.Level(), cap, [&](int level) {
        const TrainingPlan plan = PlanTraining(resources, character, level);
        // The price alone isn't enough: for a level beyond the items it is an estimate, which the
        // credits might well cover.
        return plan.Reaches() && plan.Price <= GetCredits(resources);
    });
}

int GetAffordableLevel(const ResourceModel& resources, const StrongholdModel& stronghold, int cap) {
    return HighestLevelWhere(stronghold.Level(), cap, [&](int level) {
        return PlanTraining(resources, stronghold, level).Price <= GetCredits(resources);
    });
}

// The level selects the items, while the cap bounds the answer. If 250 XP are needed and the
// chosen items give 300, the surplus counts too and may lead past the level.
int GetLevelReached(const ResourceModel& resources, const RosterCharacterModel& character, int level,
                    int cap) {
    return LevelReachedWith(PlanTraining(resources, character, level).XpSpent, character, cap);
}

int GetLevelReached(const ResourceModel& resources, const StrongholdModel& stronghold, int level, int cap) {
    return LevelReachedWith(PlanTraining(resources, stronghold, level).XpSpent, stronghold, cap);
}

}  // namespace Havrel
