/*
 * Turns something a player has done into progress on the objectives that ask for it. An action
 * comes with a type, a count and a list of facts; ReportProgress walks the caller's objectives,
 * and a task of the same type gains the count times the points that PointsOf reads from the facts.
 * The FactsOf functions build such lists from design data or from plain arguments. ReportResource
 * joins both halves for a change in a resource, where the sign of the change picks the action
 * type.
 */
#include "stand-in/objectives/ReportProgress.h"

#include <algorithm>
#include <limits>

#include "data/CharacterData.h"
#include "data/CharacterShardResource.h"
#include "data/ElementResource.h"
#include "data/FeatureType.h"
#include "data/ObjectiveResourceType.h"
#include "data/XpResource.h"
#include "data/database/IDatabaseService.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "serialization/records/RecordCast.h"
#include "stand-in/game/Wallet.h"
#include "stand-in/objectives/Objective.h"
#include "stand-in/world/World.h"
#include "support/collections/Empty.h"

namespace StandIn {
namespace {

using Parameter = ObjectiveParameterType;
using Uids = std::vector<std::string>;

/// A task that names a level or a tier takes any higher one as well.
bool IsRank(Parameter type) {
    return type == Parameter::Level || type == Parameter::StarTier || type == Parameter::GearTier ||
           type == Parameter::PowerMoveUpgrade;
}

// One matching fact is enough, and the order of the facts has no effect. If the wanted value is a
// list of uids, a single fact of that type must contain all of them. That fact must hold a list as
// well, since std::get throws on any other kind of value.
bool Holds(const ObjectiveParameter& wanted, const Facts& facts, bool takesHigher) {
    return std::ranges::any_of(facts, [&](const ObjectiveParameter& fact) {
        if (fact.ParameterType != wanted.ParameterType) return false;
        if (const Uids* const tags = std::get_if<Uids>(&wanted.Value)) {
            return std::ranges::all_of(*tags, [&](const std::string& tag) {
                return std::ranges::count(std::get<Uids>(fact.Value), tag) > 0;
            });
        }
        // A fact of level 12 meets a wanted level 10 if higher ones are taken, but not if the
        // match must be exact.
        return takesHigher && IsRank(fact.ParameterType) ? fact.Value >= wanted.Value
                                                         : fact.Value == wanted.Value;
    });
}

/// For one such action.
int PointsOf(const TaskModel& task, const Facts& facts) {
    // A task without parameters passes here whatever the facts are, even if there are none.
    if (!std::ranges::all_of(task.Parameters(),
                             [&](const auto& wanted) { return Holds(wanted, facts, true); }))
        return 0;
    if (task.ScoringRules.empty()) return 1;
    int points = 0;
    for (const ObjectiveScoringRuleModel& rule : task.ScoringRules) {
        // Points of all matching rules add up, and the sum may stay 0. The match is exact here:
        // with rules for level 10 and level 20, an action at level 20 earns only the points of the
        // second.
        if (rule.Parameter() && Holds(*rule.Parameter(), facts, false)) points += rule.Points;
    }
    return points;
}

// The first fact tells the kind of resource and the second which one it is, so a task can ask for
// either. A resource that fits no case gives no facts, and then counts at most for tasks without
// parameters.
Facts FactsOfResource(const ResourceData& resource) {
    using enum ObjectiveResourceType;
    using PseudoEnums::CurrencyType;
    // Several uids may share one type: all four capsule pieces count as GachaShards.
    static constexpr std::pair<std::string_view, ObjectiveResourceType> Known[] = {
        {PseudoEnumConverter::GetUid(CurrencyType::SC_Credits), Credits},
        {PseudoEnumConverter::GetUid(CurrencyType::SC_PvP), PvpCredits},
        {PseudoEnumConverter::GetUid(CurrencyType::SC_Guild), GuildCredits},
        {PseudoEnumConverter::GetUid(CurrencyType::HC_Gems), Gems},
        {PseudoEnumConverter::GetUid(CurrencyType::GachaCapsulePiece_Basic), GachaShards},
        {PseudoEnumConverter::GetUid(CurrencyType::GachaCapsulePiece_Premium), GachaShards},
        {PseudoEnumConverter::GetUid(CurrencyType::GachaCapsulePiece_Hero), GachaShards},
        {PseudoEnumConverter::GetUid(CurrencyType::GachaCapsulePiece_Villain), GachaShards},
        {PseudoEnumConverter::GetUid(PseudoEnums::Milestone::BattlePass_Points), BattlePassPoints},
        {PseudoEnumConverter::GetUid(PseudoEnums::Energy::Energy_Campaign), CampaignEnergy},
        {PseudoEnumConverter::GetUid(PseudoEnums::Energy::Energy_PvP), PvpEnergy},
    };

    const std::string& uid = *resource.Uid;
    if (RecordCast<XpResource>(&resource))
        return {Fact(Parameter::ResourceType, Metatopes), {Parameter::Metatope, uid}};
    if (RecordCast<ElementResource>(&resource))
        return {Fact(Parameter::ResourceType, Elements), {Parameter::Element, uid}};
    // The second fact is the character that the shards belong to, not the uid of the shards
    // themselves.
    if (const auto* const shards = RecordCast<CharacterShardResource>(&resource))
        return {Fact(Parameter::ResourceType, CharacterShards),
                {Parameter::Character, shards->Character.Uid}};
    for (const auto& [known, type] : Known) {
        if (known == uid) return {Fact(Parameter::ResourceType, type), {Parameter::GachaShard, uid}};
    }
    return {};
}

}  // namespace

Facts FactsOfCharacter(const Call& call, std::string_view characterUid, Facts further) {
    Facts facts = std::move(further);
    // A raid's boss fights, but is no character.
    const auto character = RecordCast<CharacterData>(call.Design().Get<BattleCharacterData>(characterUid));
    // The caller's further facts are still returned, so such a fight can count for tasks that ask
    // nothing about the character.
    if (!character) return facts;

    // A character without tags gets an empty list, which meets no task that wants a tag.
    Uids tags;
    for (const DataReference& tag : OrEmpty(character->Tags))
        tags.push_back(tag.Uid);
    facts.insert(facts.end(), {{Parameter::Character, std::string(characterUid)},
                               Fact(Parameter::CharacterOwnable, character->IsPlayerOwnable),
                               Fact(Parameter::CharacterColor, character->Color),
                               Fact(Parameter::CharacterRarity, character->Rarity),
                               {Parameter::BattleCharacterFaction, character->Faction.Uid},
                               {Parameter::CharacterRole, character->Role.Uid},
                               {Parameter::CharacterType, character->CharacterType.Uid},
                               {Parameter::CharacterTags, tags}});
    // Without a group bonus there is no fact of this type, so a task that asks for one isn't met
    // by the character.
    if (character->GroupBonus) facts.push_back({Parameter::GroupBonus, character->GroupBonus->Uid});
    return facts;
}

Facts FactsOfMapMission(const std::string& locationUid, MissionDifficulty difficulty) {
    return {Fact(Parameter::Feature, FeatureType::PvE),
            {Parameter::Location, locationUid},
            Fact(Parameter::MissionDifficulty, difficulty)};
}

void ReportProgress(Call& call, ObjectiveResponse& response, ObjectiveActionType action, std::int64_t count,
                    const Facts& facts) {
    // A count below zero would take progress away, so it ends here along with zero.
    if (!call.World.Content || count <= 0) return;
    for (const Objective& objective : AllObjectives(call)) {
        const TaskModel& task = objective.Task;
        // A task for the player's level isn't counted up. Each report, whatever its action, sets
        // it to the level that the player has now, so a level must be gained before the report to
        // be seen by it.
        if (task.ActionType == ObjectiveActionType::ReachPlayerLevel) {
            objective.Reach(PlayerLevel(call), response);
        } else if (task.ActionType == action && objective.IsCounting) {
            // With a progress of 10, a count of 3 and 2 points for each action, the task reaches
            // 16. The sum is made in 64 bits and capped at the largest int, because a large count
            // of resources could overflow the cast below.
            const std::int64_t points = objective.State->CurrentProgress + count * PointsOf(task, facts);
            objective.Reach(static_cast<int>(std::min<std::int64_t>(points, std::numeric_limits<int>::max())),
                            response);
        }
    }
}

void ReportResource(Call& call, ObjectiveResponse& response, std::string_view uid, std::int64_t delta) {
    const auto resource = call.Design().Get<ResourceData>(uid);
    if (!resource) return;
    // A delta of -50 is spending with a count of 50. A delta of 0 is passed on as spending too,
    // but ReportProgress returns at once on its count of 0.
    ReportProgress(call, response,
                   delta > 0 ? ObjectiveActionType::GainResource : ObjectiveActionType::SpendResource,
                   std::abs(delta), FactsOfResource(*resource));
}

}  // namespace StandIn
