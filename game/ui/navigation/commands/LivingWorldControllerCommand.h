#pragma once

#include <optional>
#include <string_view>

#include "game/ui/navigation/commands/ControllerCommand.h"

namespace Havrel {

class Context;
class LivingWorldLocationModel;

/// The commands that point the map at a node, and where the map opens.
namespace LivingWorldControllerCommand {

/// With a type of node, after which "/" and anything may follow.
inline constexpr std::string_view CommandGoToNode = "GoToNode";
/// With the uids of a location and a node, and a comma between them.
inline constexpr std::string_view CommandGoToSpecificNode = "GoToSpecificNode";
/// The setting in which the map keeps its last location.
inline constexpr const char* LastFocusedMapKey = "lastFocusedMapUid";

struct FocusInfo {
    std::string LocationUid;
    std::string NodeUid;
    bool ShowDetails = false;
};

ControllerCommand GoToNode(std::string nodeType);
ControllerCommand GoToSpecificNode(std::string_view locationUid, std::string_view nodeUid);

/// Empty unless it names a node.
std::string GetLocationUid(const ControllerCommand& command);
/// A type of node is looked for in the location. None where that has no such node.
std::optional<FocusInfo> GetFocusInfo(const ControllerCommand& command, Context& context,
                                      LivingWorldLocationModel& location);

bool CanFocusToLocation(Context& context, std::string_view locationUid);
/// The first that can be had of the wanted location, the last one, and the campaign's first.
std::string GetNextLivingWorldFocusedLocation(Context& context, std::string_view overrideLocationUid);
/// With the wish of the command that waits for the map.
std::string GetNextLivingWorldFocusedLocation(Context& context);

}  // namespace LivingWorldControllerCommand

}  // namespace Havrel
