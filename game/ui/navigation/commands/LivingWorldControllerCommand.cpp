/*
 * Builds and reads the commands that point the map at a node, and picks the location at which the
 * map opens. The parameters are plain text, written and parsed here, so both sides have to change
 * together. A command with two uids is resolved from its text alone, while one with a type of node
 * needs the active nodes of a location. The opening location only peeks at the waiting command,
 * which stays in place for whoever carries it out.
 */
#include "game/ui/navigation/commands/LivingWorldControllerCommand.h"

#include <fmt/format.h>

#include "data/LivingWorldConfig.h"
#include "data/constants/StaticDataUids.h"
#include "engine/application/PlayerSettings.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/ui/navigation/bars/IBottomBar.h"
#include "game/ui/navigation/commands/ControllerCommandsModel.h"
#include "models/campaign/LivingWorldModel.h"
#include "models/tutorial/ITutorial.h"
#include "models/tutorial/TutorialModel.h"

namespace Havrel::LivingWorldControllerCommand {
namespace {

// Wants exactly one comma with text on both sides: "a,b" gives the location a and the node b,
// while "a", ",b", "a," and "a,b,c" give nothing.
std::optional<FocusInfo> GetSpecificNodeParameters(std::string_view parameter) {
    const std::size_t comma = parameter.find(',');
    if (std::ranges::count(parameter, ',') != 1 || comma == 0 || comma + 1 == parameter.size())
        return std::nullopt;
    return FocusInfo{std::string(parameter.substr(0, comma)), std::string(parameter.substr(comma + 1))};
}

LivingWorldNodeType GetNodeParameters(std::string_view parameter) {
    using enum LivingWorldNodeType;
    // Without a slash, find returns npos and substr keeps the whole text. A name that matches none
    // of the types below counts as Campaign.
    const std::string_view name = parameter.substr(0, parameter.find('/'));
    for (const LivingWorldNodeType type : {Invalid, Reputation, Choice, Event, Stronghold}) {
        if (ToString(type) == name) return type;
    }
    return Campaign;
}

// Only campaign and choice nodes are looked up. Other types give null, as does an empty list.
const LivingWorldNodeModel* LastActiveNode(LivingWorldLocationModel& location, LivingWorldNodeType type) {
    const auto last = [](const auto& nodes) { return nodes.empty() ? nullptr : nodes.back(); };
    if (type == LivingWorldNodeType::Campaign) return last(location.GetActiveCampaignNodes());
    if (type != LivingWorldNodeType::Choice) return nullptr;
    // Has to come before the active choice nodes are read, so that they are picked by their
    // current status.
    location.UpdateChoiceNodesStatus();
    return last(location.GetActiveChoiceNodes());
}

bool IsHeldByTutorial(Context& context) {
    // The main tutorial counts only while tutorials are switched on; the location tutorial counts
    // regardless of that switch.
    const auto tutorial = context.GetBinding<TutorialModel>();
    return (tutorial->IsSwitchedOn() && tutorial->IsInTutorial(StaticDataUids::Tutorial::FtueMain)) ||
           tutorial->IsInTutorial(StaticDataUids::Tutorial::FtueLocation);
}

}  // namespace

ControllerCommand GoToNode(std::string nodeType) {
    return {CommandTarget::LivingWorldController, std::string(CommandGoToNode), std::move(nodeType)};
}

ControllerCommand GoToSpecificNode(std::string_view locationUid, std::string_view nodeUid) {
    // A uid with a comma in it would make the parser count two and reject the command.
    return {CommandTarget::LivingWorldController, std::string(CommandGoToSpecificNode),
            fmt::format("{},{}", locationUid, nodeUid)};
}

std::string GetLocationUid(const ControllerCommand& command) {
    if (command.Command != CommandGoToSpecificNode) return {};
    // A malformed parameter gives the same empty text as a command of another kind.
    return GetSpecificNodeParameters(command.Parameter).value_or(FocusInfo{}).LocationUid;
}

std::optional<FocusInfo> GetFocusInfo(const ControllerCommand& command, Context& context,
                                      LivingWorldLocationModel& location) {
    const bool isInTutorial = context.GetBinding<TutorialModel>()->IsInTutorial();
    if (command.Command == CommandGoToSpecificNode) {
        // The uids are returned as they stand, without a look at `location`, which may be a
        // different one.
        auto focus = GetSpecificNodeParameters(command.Parameter);
        if (focus) focus->ShowDetails = !isInTutorial;
        return focus;
    }
    if (command.Command != CommandGoToNode) return std::nullopt;

    const auto* const node = LastActiveNode(location, GetNodeParameters(command.Parameter));
    if (!node) return std::nullopt;
    // Comes after the search, so that a command without a matching node leaves the bottom bar and
    // the tutorial alone. In a tutorial the focus is also returned without details.
    if (isInTutorial) {
        context.GetBinding<IBottomBar>()->ClearBottomBarStack(false);
        if (const auto tutorial = context.TryGetBinding<ITutorial>())
            tutorial->OnEnterView(TutorialViewEnum::LivingWorldView);
    }
    return FocusInfo{location.Uid(), node->Uid(), !isInTutorial};
}

bool CanFocusToLocation(Context& context, std::string_view locationUid) {
    const auto world = context.GetBinding<LivingWorldModel>();
    // An empty uid stands for no wish and is turned away before the model is asked.
    const auto* const location = locationUid.empty() ? nullptr : world->GetLocation(locationUid);
    return location && location->Data()->IsPlayable && world->IsLocationUnlocked(locationUid);
}

std::string GetNextLivingWorldFocusedLocation(Context& context, std::string_view overrideLocationUid) {
    // While a tutorial holds the map, both the wish and the remembered location are passed over in
    // favour of the campaign's first.
    if (!IsHeldByTutorial(context)) {
        if (CanFocusToLocation(context, overrideLocationUid)) return std::string(overrideLocationUid);
        std::string last = PlayerSettings::GetString(LastFocusedMapKey);
        if (CanFocusToLocation(context, last)) return last;
    }
    const auto config = context.GetBinding<IDatabaseService>()->GetConfig<LivingWorldConfig>();
    const auto& locations = config->OrderedCampaignLocations;
    // The last resort isn't put through CanFocusToLocation. The result is empty only if the config
    // lists no campaign locations.
    return locations.empty() ? std::string() : locations.front().Uid;
}

std::string GetNextLivingWorldFocusedLocation(Context& context) {
    const auto command = context.GetBinding<ControllerCommandsModel>()->PeekNextCommandOfController(
        CommandTarget::LivingWorldController);
    // A command that names only a type of node yields an empty uid here, so the remembered
    // location is tried next.
    return GetNextLivingWorldFocusedLocation(context, GetLocationUid(command));
}

}  // namespace Havrel::LivingWorldControllerCommand
