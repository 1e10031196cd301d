/*
 * Turns a tap or a long press into one reaction: the custom callback if there is one, else the
 * tooltip of the resource. Both events end in the virtual `HandlePress`, so a derived class
 * overrides only that and passes its own choice of tooltip to `Open`.
 */
#include "game/ui/widgets/tooltips/InspectableItemBase.h"

#include "data/ResourceData.h"
#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/input/InteractiveButton.h"
#include "game/ui/widgets/tooltips/ITooltipService.h"
#include "runtime-kit/injection/RootServices.h"

namespace Havrel {

void InspectableItemBase::Build(Builder<InspectableItemBase>& ui) {
    InteractiveButton& button = *ui.Get<InteractiveButton>();
    button.ClickEvent.AddBoundCall({&ui.Self(), &InspectableItemBase::OnItemPressed});
    button.LongPressEvent.AddBoundCall({&ui.Self(), &InspectableItemBase::OnItemLongPressed});
}

void InspectableItemBase::HandlePress() {
    // The callback is called even when no resource is set, and the tooltip is then not tried.
    if (const Handler<std::string> callback = _customCallback)
        return callback(ResourceData ? ResourceData->FriendlyName.value_or("") : "");
    if (ResourceData)
        Open([this](ITooltipService& tooltips) { return tooltips.ShowItemTooltip(ResourceData); });
}

void InspectableItemBase::Open(const std::function<Routine(ITooltipService&)>& tooltip) {
    if (const auto tooltips = RootServices::TryGet<ITooltipService>()) StartCoroutine(tooltip(*tooltips));
}

}  // namespace Havrel
