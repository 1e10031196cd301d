/*
 * Lays touch areas over the board, the heroes, the enemies and the item slots, hidden until an
 * item needs a target. Initialize has to come first, as each display call goes through Open, which
 * reads the slots stored there. Open clears the last choice, remembers slot and targets and shows
 * the slot covers; the display call then adds the areas that fit. An accepted press hides
 * everything and raises BattleItemUsed with the targets, or BattleItemCanceled if it was on the
 * item's own slot.
 */
#include "game/features/battle-view/hud/items/BattleItemTargetView.h"

#include "game/features/battle-view/board/GridView.h"
#include "game/features/battle-view/hud/HudLayout.h"
#include "game/features/battle-view/hud/items/BattleViewBattleItemButton.h"
#include "game/features/battle-view/hud/teams/PlayerTeamView.h"

namespace Havrel {

namespace {

Node::Box Target(const Node& parent, const char* name) {
    const auto target = parent.Area(name).Hidden();
    const auto frame =
        HudLayout::Plate(target, "panel fill=#6BE58520 radius=22 border=#6BE585 borderWidth=8");
    frame.Plays(ClipBuilder("Blink", 0.8f).Alpha(frame, {1, 0.4f, 1}).Loop());
    target.TouchArea("Touch");
    return target;
}

}  // namespace

void BattleItemTargetView::Build(Builder<BattleItemTargetView>& ui) {
    using Self = BattleItemTargetView;
    // The board shares its handler with the two team areas; what the event carries depends on the
    // list given to Open.
    const auto all = [&](const char* name) {
        const auto target = Target(ui, name);
        target.Find("Touch").OnClick(&Self::OnAllPressed);
        return target;
    };
    const auto [width, height] = PlayerCharacterUi::Size;
    ui->_boardButton = all("Board").Cover();
    ui->_allCharacterButton = all("AllAllies").Size(1060, height).Pin(Align::Center, Align::Center);
    ui->_allEnemyButton = all("AllEnemies").Size(1000, 620).Pin(Align::Center, Align::Center, {0, 340});
    for (int i = 0; i < PlayerTeamView::SlotCount; ++i) {
        const auto target = Target(ui, "Ally").Size(width, height).Pin(Align::Center, Align::Center);
        // The index travels with the handler and equals the place in the vector, so both lead to
        // the same portrait.
        target.Find("Touch").OnClick(&Self::OnPortraitPressed, i);
        ui->_characterPortraitButtons.push_back(target);
    }
    for (int i = 0; i < BattleViewBattleItemButton::SlotCount; ++i) {
        const auto cover = HudLayout::Plate(ui, "panel fill=#FFFFFF radius=20").Named("Slot").Hidden();
        cover.Size(BattleViewBattleItemButton::Side).TouchArea("Touch").OnClick(&Self::OnSlotPressed, i);
        ui->_slotCovers.push_back(cover);
    }
}

// itemSlots needs a transform for each slot cover, in the same order, since Open pairs them by
// index.
void BattleItemTargetView::Initialize(Ref<const PlayerTeamView> heroes, const GridView& board,
                                      std::vector<Ref<RectTransform>> itemSlots) {
    _heroes = std::move(heroes);
    _itemSlots = std::move(itemSlots);
    board.Cover(*_boardButton);
}

void BattleItemTargetView::Open(int slotIndex, Characters targetable) {
    HideViews();
    _currentBattleItemIndex = slotIndex;
    _targetable = std::move(targetable);
    for (std::size_t i = 0; i < _slotCovers.size(); ++i) {
        Activate(_slotCovers[i]);
        _slotCovers[i]->GetTransform()->SetPosition(_itemSlots[i]->Position());
        // cmp_equal compares size_t with int by value, so a negative slotIndex would match no
        // cover.
        _slotCovers[i]->SetColor(std::cmp_equal(i, slotIndex) ? Theme::Accent.WithAlpha(0.35f)
                                                              : Theme::Ink.WithAlpha(0.7f));
    }
}

void BattleItemTargetView::DisplayTargetBoard(int slotIndex) {
    Open(slotIndex, {});
    Activate(_boardButton);
}

void BattleItemTargetView::DisplayTargetAllies(int slotIndex, BattleItemTargetSelectionType selection,
                                               Characters targetable) {
    Open(slotIndex, std::move(targetable));
    const auto showAt = [](GameObject& button, const Component& over) {
        button.SetActive(true);
        // Takes the middle height of the rectangle but local x zero, which is its pivot.
        button.GetTransform()->SetPosition(
            over.GetRectTransform()->TransformPoint({0, over.GetRectTransform()->LocalRect().Center().Y, 0}));
    };
    if (selection == BattleItemTargetSelectionType::All) {
        // With no hero to target, the area stays hidden and only the slot covers show.
        if (!_targetable.empty()) showAt(*_allCharacterButton, *_heroes);
        return;
    }
    for (const auto* const hero : _targetable) {
        // A hero with a negative index has no portrait to light up and is passed over.
        if (const int index = _heroes->GetIndex(hero); index >= 0)
            showAt(*_characterPortraitButtons[static_cast<std::size_t>(index)],
                   *_heroes->GetUiForModel(hero));
    }
}

void BattleItemTargetView::DisplayTargetEnemies(int slotIndex, BattleItemTargetSelectionType selection,
                                                Characters targetable) {
    Open(slotIndex, std::move(targetable));
    _allEnemyButton->SetActive(selection == BattleItemTargetSelectionType::All);
}

void BattleItemTargetView::HideViews() const {
    for (const auto& child : GetTransform()->Children())
        child->SetActive(false);
}

void BattleItemTargetView::CancelBattleItem() {
    // Hidden before the event goes out, so a listener that opens the next choice doesn't have it
    // closed again.
    HideViews();
    BattleItemCanceled();
}

void BattleItemTargetView::OnAllPressed() {
    HideViews();
    BattleItemUsed(_targetable);
}

void BattleItemTargetView::OnPortraitPressed(int index) {
    IBattleCharacterModel* const hero = _heroes->GetModelFromPortraitIndex(index);
    // A portrait without a hero leaves the choice open.
    if (!hero) return;
    HideViews();
    BattleItemUsed({hero});
}

void BattleItemTargetView::OnSlotPressed(int index) {
    if (index == _currentBattleItemIndex) CancelBattleItem();
}

}  // namespace Havrel
