/*
 * Turns a task into a destination: a context, plus the commands that the screens on the way carry
 * out. The action is looked at first; a task that spends a resource is then placed by that
 * resource, and an action without a case of its own is placed by its feature, with the map as the
 * last resort. The finder holds references to the task and the database and is used up within a
 * single call, so nothing is kept between calls.
 */
#include "game/features/quests/QuestTargets.h"

#include <fmt/format.h>
#include <string>
#include <string_view>

#include "data/CharacterFactionData.h"
#include "data/FeatureData.h"
#include "data/FeatureType.h"
#include "data/LivingWorldNodeType.h"
#include "data/ObjectiveActionType.h"
#include "data/ObjectiveParameterType.h"
#include "data/ObjectiveResourceType.h"
#include "data/SaleType.h"
#include "data/database/IDatabaseService.h"
#include "data/logging/HvLogger.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "data/pseudo-enums/PseudoEnums.h"
#include "engine/application/SystemLanguage.h"
#include "game/ui/navigation/commands/LivingWorldControllerCommand.h"
#include "models/objectives/ObjectiveParameter.h"
#include "models/objectives/TaskModel.h"

namespace Havrel {
namespace {

using Parameter = ObjectiveParameterType;
using PseudoEnums::Feature;

/// The first member of the enumeration where neither the task nor one of its rules says.
template <class Enum>
Enum ValueOf(const TaskModel& task, Parameter type) {
    // The task's own parameter wins. The rules are searched only when it is missing, and the first
    // rule that has one settles it, so the order of ScoringRules matters when several rules carry
    // the same type.
    const ObjectiveParameter* parameter = task.GetParameter(type);
    for (const ObjectiveScoringRuleModel& rule : task.ScoringRules)
        if (!parameter) parameter = rule.GetParameter(type);
    return parameter ? parameter->As<Enum>() : Enum{};
}

// The command goes to the home context with an empty argument. Callers append further commands
// behind it where a later screen has work to do.
NavigationTarget To(ContextId context, std::string command) {
    return {context, {{CommandTarget::HomeContext, std::move(command), ""}}};
}

NavigationTarget Nowhere(std::string_view reason) {
    HvLogger::LogError(reason);
    return {};
}

class TargetFinder {
public:
    TargetFinder(const TaskModel& task, const IDatabaseService& database)
        : _task(task), _database(database) {}

    // A purchase leads to the item shop unless it is a recruitment, which falls through to the
    // gacha together with unlocking a character. The shop target has no commands: the caller
    // recognises it by its context and picks the shop tab itself.
    NavigationTarget ByAction() const {
        using enum ObjectiveActionType;
        switch (_task.ActionType) {
            case Purchase:
                if (ValueOf<SaleType>(_task, Parameter::Purchase) != SaleType::Recruitment)
                    return {ContextId::ItemShop, {}};
                [[fallthrough]];
            case UnlockCharacter:
                return To(ContextId::Gacha, "GoToGacha");
            case Equip:
            case Craft:
            case Improve:
                return InRoster();
            case Connect:
            case Complete:
                return Nowhere(fmt::format("There shouldn't be a button for a quest with action : {}",
                                           ToString(_task.ActionType)));
            case SpendResource:
                return ByResource();
            default:
                return ByFeature();
        }
    }

private:
    // A feature without a record in the database counts as switched off, and the target is then
    // replaced by an empty one.
    NavigationTarget IfEnabled(Feature feature, NavigationTarget target) const {
        const auto record = PseudoEnumConverter::GetData(feature, _database);
        return record && record->IsEnabled ? std::move(target) : NavigationTarget();
    }

    // The roster command must stay first, since the caller judges a target by its front command. A
    // task that names a character gets a second command with that character's uid; without one the
    // roster simply opens.
    NavigationTarget InRoster() const {
        NavigationTarget target = To(ContextId::Roster, "GoToRoster");
        if (const auto* const character = _task.GetParameter(Parameter::Character))
            target.Commands.push_back(
                {CommandTarget::CharacterRosterController, "GoToCharacter", character->Uid()});
        return IfEnabled(Feature::Roster, std::move(target));
    }

    // Currencies lead to the shop and upgrade materials to the roster, while the two energies lead
    // to the mode that uses them. Only the roster branch checks a feature switch. The log line for
    // an unmatched resource names the task's action, not the resource.
    NavigationTarget ByResource() const {
        using enum ObjectiveResourceType;
        switch (ValueOf<ObjectiveResourceType>(_task, Parameter::ResourceType)) {
            case Credits:
            case PvpCredits:
            case GuildCredits:
            case Gems:
            case GachaShards:
                return {ContextId::ItemShop, {}};
            case Metatopes:
            case Elements:
            case CharacterShards:
                return InRoster();
            case CampaignEnergy:
                return To(ContextId::LivingWorld, "GoToLivingWorld");
            case PvpEnergy:
                return To(ContextId::PvpCasual, "GoToPvp");
            default:
                return Nowhere(fmt::format("No Resource Parameter Found for : {} Sending back to main hub",
                                           ToString(_task.ActionType)));
        }
    }

    NavigationTarget ByFeature() const {
        switch (ValueOf<FeatureType>(_task, Parameter::Feature)) {
            case FeatureType::PvP:
                return IfEnabled(Feature::Pvp, To(ContextId::PvpCasual, "GoToPvp"));
            case FeatureType::Guild:
                return IfEnabled(Feature::Guild, To(ContextId::Guild, "GoToGuild"));
            // The context stays None because the command alone leads there; the caller tests the
            // context only for the item shop and the map.
            case FeatureType::Challenge:
                return IfEnabled(Feature::ChallengeEvent, To(ContextId::None, "GoToChallenges"));
            default:
                return IfEnabled(Feature::LivingWorld, OnMap());
        }
    }

    // The comparisons rely on the order of LivingWorldNodeType. From Stronghold upwards the map
    // opens with no command, and up to Campaign a faction on the task picks a node. Types in
    // between ignore the faction and get the general map command, as does a campaign task without
    // one.
    NavigationTarget OnMap() const {
        const auto type = ValueOf<LivingWorldNodeType>(_task, Parameter::MissionType);
        if (type >= LivingWorldNodeType::Stronghold) return {ContextId::LivingWorld, {}};
        const auto* const faction =
            type <= LivingWorldNodeType::Campaign ? _task.GetParameter(Parameter::Faction) : nullptr;
        if (!faction) return To(ContextId::LivingWorld, "GoToLivingWorld");

        // The node is "Campaign" by itself when the database does not know the faction's uid, and
        // otherwise "Campaign/" followed by the faction's name.
        std::string node = "Campaign";
        if (_database.Get<CharacterFactionData>(faction->Uid()))
            node +=
                fmt::format("/{}", PseudoEnumConverter::GetName(
                                       PseudoEnumConverter::Convert<PseudoEnums::Faction>(faction->Uid())));
        return {ContextId::LivingWorld, {LivingWorldControllerCommand::GoToNode(std::move(node))}};
    }

    const TaskModel& _task;
    const IDatabaseService& _database;
};

}  // namespace

NavigationTarget GetControllerCommands(const TaskModel& task, const IDatabaseService& database) {
    return TargetFinder(task, database).ByAction();
}

}  // namespace Havrel
