/*
 * Merges a new trigger into the first one that accepts it, or else appends it, and hands out the
 * new characters of the battle trigger by emptying its list.
 */
#include "game/ui/navigation/NavigationTrackingService.h"

#include <algorithm>
#include <utility>

namespace Havrel {

void NavigationTrackingService::UpdateOrAddTrigger(BaseNavigationTrigger newTrigger) {
    for (BaseNavigationTrigger& trigger : _triggers) {
        if (trigger.Update(newTrigger)) return;
    }
    _triggers.push_back(std::move(newTrigger));
}

std::vector<std::string> NavigationTrackingService::TakeNewCharacters() {
    const auto battle =
        std::ranges::find(_triggers, NavigationTrigger::GameMode, &BaseNavigationTrigger::TriggerType);
    if (battle == _triggers.end()) return {};
    // The trigger itself stays, so a second call finds it with no characters.
    return std::exchange(battle->NewCharacters, {});
}

}  // namespace Havrel
