/*
 * Gathers what the player owns into one list per kind, sorts the lists and hands them to the
 * inventory view. RefreshItemModels rebuilds the lists from the models, and SortSections orders
 * them and fills the view; it runs when an order is picked and when the resources change. Taps on
 * a tile open the showcase with the same sorted list.
 */
#include "game/features/inventory/InventoryViewController.h"

#include "data/BattleItemResource.h"
#include "data/CurrencyRessource.h"
#include "data/EquipableItemResource.h"
#include "game/features/inventory/InventoryView.h"
#include "game/features/inventory/ShowcaseController.h"
#include "game/ui/navigation/GoToAndRegisterView.h"
#include "game/ui/navigation/OpenOver.h"
#include "game/ui/navigation/bars/IBottomBar.h"
#include "game/ui/navigation/bars/ITopBar.h"
#include "game/ui/navigation/home/IHomeNavigationController.h"
#include "game/ui/navigation/home/ScreenRequest.h"
#include "models/notifications/NotificationModel.h"
#include "models/resources/ArmoryModel.h"
#include "models/resources/BattleItemModel.h"
#include "models/resources/MainEquippableItemModel.h"
#include "models/resources/ResourceModel.h"
#include "models/roster/RosterModel.h"
#include "runtime-kit/hook/RuntimeHook.h"

namespace Havrel {

Routine InventoryViewController::LoadContext() {
    // Comes first, since the bindings below include the view that this registers.
    co_yield GoToAndRegisterView<InventoryView>(this);
    // The lists have to be ready before Initialize, which raises SortAction and so fills the
    // sections at once.
    RefreshItemModels();
    GetBinding<ITopBar>()->ShowUsual(true);
    const auto bar = GetBinding<IBottomBar>();
    bar->SetBottomBarState(
        {.Layout = ButtonLayout::CloseButton, .BackAction = Bind<&InventoryViewController::Leave>(this)});

    const auto view = GetBinding<InventoryView>();
    view->ItemPressedAction += Bind<&InventoryViewController::GoToShowcase>(this);
    view->SortAction += {this, [this](InventorySortingStrategy order) {
                             _order = order;
                             SortSections();
                         }};
    // Backing out of the view goes through the bar, so it takes the same way as a tap on its
    // button.
    view->LeaveAction += {this, [bar] { bar->OnBackTapped(); }};
    view->Initialize();
    // What he has bought may arrive only now.
    GetBinding<ResourceModel>()->ResourcesUpdated += {this, [this](ClientContext) {
                                                          // The rebuilt lists come in the order of the models,
                                                          // so they must be sorted again before the view gets
                                                          // them.
                                                          RefreshItemModels();
                                                          SortSections();
                                                      }};
    co_yield Context::LoadContext();
}

void InventoryViewController::RefreshItemModels() {
    using enum InventoryItemType;
    // Emptied first, or a second refresh would add each entry again.
    _lists = {};
    const auto resources = GetBinding<ResourceModel>();
    resources->ComputeCharacterNeeds(*GetBinding<RosterModel>());
    for (const auto& [shard, amount] : resources->GetGachaShards())
        ListOf(RecruitmentShards).push_back({shard, amount});
    for (const auto& [uid, gear] : resources->MainEquippableItemModels(EquipmentKind::Gear).All()) {
        // The model may also give gear that the player has none of; that gets no tile.
        if (gear->GetOwnedAmount() > 0)
            ListOf(Gear).push_back({gear->Data(), gear->GetOwnedAmount(), gear->Rarity()});
    }
    for (const auto& [currency, amount] : resources->GetCurrencies())
        ListOf(Currency).push_back({currency, amount});
    for (const auto& [uid, item] : GetBinding<ArmoryModel>()->OwnedBattleItems())
        ListOf(Consumables).push_back({item->Data(), item->AmountOwned()});
}

void InventoryViewController::SortSections() {
    const auto marks = GetBinding<NotificationModel>();
    const std::pair<InventoryItemType, std::span<const std::string>> sections[] = {
        {InventoryItemType::RecruitmentShards, marks->NewRecruitmentShards},
        {InventoryItemType::Gear, marks->NewGears},
        {InventoryItemType::Currency, marks->NewCurrencies},
        {InventoryItemType::Consumables, marks->NewBattleItems}};
    for (const auto& [type, newUids] : sections) {
        // Sorted in place, and handed over in the same step, so the index that a tile reports fits
        // the stored list.
        SortInventory(ListOf(type), type, _order);
        GetBinding<InventoryView>()->SetSection(type, ListOf(type), newUids);
    }
}

void InventoryViewController::GoToShowcase(InventoryItemType type, std::size_t index) {
    // The index is a place in the list as last sorted, so it has to travel together with that
    // list.
    RuntimeHook::StartCoroutine(OpenOver<ShowcaseController>(this, type, ListOf(type), index));
}

void InventoryViewController::Leave() {
    GetBinding<IHomeNavigationController>()->Leave(HomeScreen::Inventory);
}

}  // namespace Havrel
