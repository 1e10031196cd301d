/*
 * Steps through a fixed list of inventory entries, one at a time, in a ShowcaseView. LoadContext
 * registers the view, connects its events and calls Show; from then on the arrows move _index and
 * call Show again. What is on screen thus follows from _entries and _index, except that Show may
 * replace the amount with a fresh one from ResourceModel.
 */
#include "game/features/inventory/ShowcaseController.h"

#include "data/ResourceData.h"
#include "game/features/inventory/ShowcaseView.h"
#include "game/ui/navigation/GoToAndRegisterView.h"
#include "game/ui/navigation/bars/IBottomBar.h"
#include "game/ui/navigation/home/IHomeNavigationController.h"
#include "game/ui/navigation/home/ScreenRequest.h"
#include "models/resources/ResourceModel.h"
#include "support/collections/Empty.h"

namespace Havrel {

Routine ShowcaseController::LoadContext() {
    co_yield GoToAndRegisterView<ShowcaseView>(this);
    const auto bar = GetBinding<IBottomBar>();
    bar->SetBottomBarState({.Layout = ButtonLayout::SimpleCloseLayout,
                            .BackAction = {this, [this] { UnloadSelf(); }},
                            .HomeAction = Bind<&ShowcaseController::LeaveInventory>(this)});
    const auto view = GetBinding<ShowcaseView>();
    view->OnArrowPressedAction += Bind<&ShowcaseController::OnArrowPressed>(this);
    view->FindButtonPressed += Bind<&ShowcaseController::OnFindButtonPressed>(this);
    view->CharacterPressed += Bind<&IHomeNavigationController::GoToCharacterManagement>(
        GetBinding<IHomeNavigationController>().Get());
    // Goes through the bottom bar, so that backing out is handled by the BackAction set on it
    // above.
    view->BackOut += {this, [bar] { bar->OnBackTapped(); }};
    // The locator may have brought more.
    view->GainFocus += {this, [this] { Show(true); }};
    Show(true);
}

void ShowcaseController::Show(bool withLiveAmount) {
    // A copy, because _entries is const and the live amount has to be put in. at() throws for an
    // index past the end, so the list must not be empty.
    InventoryEntry entry = _entries.at(_index);
    if (withLiveAmount)
        entry.Amount = GetBinding<ResourceModel>()->GetResourceAmount(OrEmpty(entry.Resource->Uid));
    const auto view = GetBinding<ShowcaseView>();
    view->Initialize(_type, entry, *this);
    // With three entries the left arrow is off at index 0 and the right one at 2; a single entry
    // turns off both.
    view->SetArrowsInteractive(_index == 0, _index + 1 == _entries.size());
}

void ShowcaseController::OnArrowPressed(int direction) {
    if (direction == ShowcaseView::Left && _index > 0) --_index;
    if (direction == ShowcaseView::Right && _index + 1 < _entries.size()) ++_index;
    Show(_type != InventoryItemType::RecruitmentShards);
}

void ShowcaseController::OnFindButtonPressed() {
    const auto& item = _entries.at(_index).Resource;
    GetBinding<IHomeNavigationController>()->OpenLocator(
        {.Resource = item,
         .MainGearItem = _type == InventoryItemType::Gear ? item : nullptr,
         .Source = LocatorSource::Inventory});
}

void ShowcaseController::LeaveInventory() {
    GetBinding<IHomeNavigationController>()->Leave(HomeScreen::Inventory);
}

}  // namespace Havrel
