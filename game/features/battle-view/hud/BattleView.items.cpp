// The items of guild raids, and the choice of their targets.

#include "game/features/battle-view/hud/BattleView.h"

#include "data/BattleItemResource.h"
#include "game/features/battle-view/stage/BattleScene.h"
#include "models/battle/BattleModel.h"

namespace Havrel {

namespace {

// Applies the change to the panel of each given enemy. An enemy for which the team view returns no
// panel is skipped, so the lists may hold characters without one. std::invoke lets callers pass
// either a member function of EnemyUi or a lambda.
void ForEachPanel(const EnemyTeamView& team, const BattleView::Characters& enemies, const auto& change) {
    for (const auto* const enemy : enemies) {
        if (EnemyUi* const panel = team.GetUiForModel(enemy)) std::invoke(change, *panel);
    }
}

}  // namespace

void BattleView::InitializeBattleItems(std::vector<BattleItemBattleViewPayload> items) {
    // Must come before the loop, which moves the payloads out of the list. One slot with an item
    // is enough to show the whole container.
    Activate(_battleItemsButtonContainer,
             std::ranges::any_of(items, [](const auto& slot) { return slot.BattleItemModel != nullptr; }));
    // Makes the list exactly as long as the row of buttons, because the loop indexes it by button.
    // With three buttons and one payload, the other two get default payloads; surplus payloads are
    // dropped.
    items.resize(_battleItems.size());
    std::vector<Ref<RectTransform>> slots;
    for (const auto& button : _battleItems) {
        // The number of slots gathered so far doubles as the index of this button. It grows only
        // at the end of the pass, so payload and slot number agree.
        button->Initialize(std::move(items[slots.size()]), static_cast<int>(slots.size()));
        button->ClickAction +=
            {this, [this](int slot, BattleItemModel* item) { OnBattleItemClicked(slot, item); }};
        slots.emplace_back(button->GetRectTransform());
    }
    _battleItemTargetView->Initialize(_playerTeamView.Get(), _scene->GetGridView(), std::move(slots));
    _battleItemTargetView->BattleItemUsed +=
        {this, [this](const Characters& targets) { OnBattleItemUsed(targets); }};
    // Picking an enemy's panel counts as a use on that single target and ends in the same handler
    // as the target view's own event.
    _enemyTeamView->EnemySelected +=
        {this, [this](IBattleCharacterModel* enemy) { OnBattleItemUsed({enemy}); }};
}

// Returns false only when an item for allies has nobody to go to, and then no view has been
// opened. The caller can't take true as a sign that the target list holds anyone.
bool BattleView::OpenBattleItemTargetView(const BattleItemModel& item, int slotIndex) const {
    const Characters& targetable = _model->AvailableBattleItemTargets;
    const BattleItemTargetSelectionType selection = item.Data()->TargetSelectionType;
    switch (item.Data()->TargetType) {
        case BattleItemTargetType::Board:
            _battleItemTargetView->DisplayTargetBoard(slotIndex);
            break;
        case BattleItemTargetType::Allies:
            if (targetable.empty()) return false;
            _battleItemTargetView->DisplayTargetAllies(slotIndex, selection, targetable);
            break;
        case BattleItemTargetType::Enemies:
            _battleItemTargetView->DisplayTargetEnemies(slotIndex, selection, targetable);
            if (selection == BattleItemTargetSelectionType::One) {
                ForEachPanel(*_enemyTeamView, targetable, &EnemyUi::DisplayTargetMarker);
                _scene->DisplayBattleItemTargetOnEnemy(targetable);
            }
            // Whatever the selection type, enemies that can't be chosen vanish from both the
            // panels and the scene. CloseBattleItemTargetView reads the same model lists to bring
            // them back, so the lists must still name these characters then.
            ForEachPanel(*_enemyTeamView, _model->NotTargetableCharacters,
                         [](EnemyUi& panel) { panel.SetActive(false); });
            _scene->HideNotTargetableEnemies(_model->NotTargetableCharacters);
            _scene->DarkenBackground();
            break;
    }
    return true;
}

// Reverts the Enemies case of OpenBattleItemTargetView step by step. For other target types it
// returns before it touches a view.
void BattleView::CloseBattleItemTargetView(const BattleItemModel& item) const {
    if (item.Data()->TargetType != BattleItemTargetType::Enemies) return;
    _battleItemTargetView->HideViews();
    ForEachPanel(*_enemyTeamView, _model->AvailableBattleItemTargets, &EnemyUi::RemoveTargetableMarker);
    ForEachPanel(*_enemyTeamView, _model->NotTargetableCharacters,
                 [](EnemyUi& panel) { panel.SetActive(true); });
    _scene->RemoveBattleItemTargetMarker(_model->AvailableBattleItemTargets);
    _scene->UnhideNotTargetableCharacters(_model->NotTargetableCharacters);
    _scene->LightenBackground();
}

void BattleView::OnBattleItemUsed(const Characters& targets) {
    // The slot comes from the target view, so that view must still hold the used index here. An
    // index outside the row, negative ones included, makes at() throw before the event is raised.
    _battleItems.at(static_cast<std::size_t>(_battleItemTargetView->CurrentBattleItemIndex()))->UpdateCount();
    BattleItemUsed(targets);
}

}  // namespace Havrel
