/*
 * Finds the type of a current view and sweeps out entries whose objects are gone.
 */
#include "client-kit/navigation/NavigationModel.h"

namespace Brannoc {

std::optional<ViewType> NavigationModel::TypeOf(const Ref<NavigationView>& view) const {
    for (const auto& [type, current] : CurrentViews) {
        if (current == view) return type;
    }
    return std::nullopt;
}

// A destroyed view leaves an empty reference behind. Popup pools and prefabs aren't swept, so
// their users check for themselves.
void NavigationModel::DropDestroyed() {
    const auto isGone = [](const auto& view) { return !view; };
    std::erase_if(ViewStack, isGone);
    std::erase_if(PopupStack, isGone);
    std::erase_if(OccludingViews, isGone);
    for (auto* const views : {&CurrentViews, &CachedViews, &PreloadedViews})
        views->RemoveWhere([](const auto& entry) { return !entry.second; });
}

}  // namespace Brannoc
