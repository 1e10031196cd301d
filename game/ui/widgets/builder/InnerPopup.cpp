#include "game/ui/widgets/builder/InnerPopup.h"

#include "engine/ui/Canvas.h"

namespace Havrel {

void SortAlone(const Node& node, SortingLayer layer, int order) {
    const auto canvas = node.With<Canvas>();
    canvas->OverridesSorting = true;
    canvas->Sorting = layer;
    canvas->SortingOrder = order;
}

Node::Box InnerPopup(const Node& root) {
    SortAlone(root, SortingLayer::Popups, 0);
    root.Backdrop(Surface::Shade).Named("Shade").Cover(Space::Tiny);
    root.TouchArea("Scrim");
    const auto panel = root.Overlay("Middle").Cover().Panel("Dialog").Width(Theme::DialogWidth);
    // It doesn't pop up: clips stand still while a battle is paused.
    return panel.Pad(48).Gap(32);
}

}  // namespace Havrel
