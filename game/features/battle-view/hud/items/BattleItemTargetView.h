#pragma once

#include "data/BattleItemTargetSelectionType.h"
#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

class GridView;
class IBattleCharacterModel;
class PlayerTeamView;

/// Asks on whom an item is to be used: the board, a hero, all heroes or all enemies. A single enemy is picked
/// on its panel. Pressing the item again cancels.
class BattleItemTargetView final : public Component {
public:
    using Characters = std::vector<IBattleCharacterModel*>;

    static void Build(Builder<BattleItemTargetView>& ui);

    /// Without targets for the board.
    Event<Characters> BattleItemUsed;
    Event<> BattleItemCanceled;

    void Initialize(Ref<const PlayerTeamView> heroes, const GridView& board,
                    std::vector<Ref<RectTransform>> itemSlots);
    int CurrentBattleItemIndex() const noexcept { return _currentBattleItemIndex; }

    void DisplayTargetBoard(int slotIndex);
    void DisplayTargetAllies(int slotIndex, BattleItemTargetSelectionType selection, Characters targetable);
    void DisplayTargetEnemies(int slotIndex, BattleItemTargetSelectionType selection, Characters targetable);
    void HideViews() const;
    void CancelBattleItem();

private:
    void Open(int slotIndex, Characters targetable);
    void OnAllPressed();
    void OnPortraitPressed(int index);
    void OnSlotPressed(int index);

    Wired<RectTransform> _boardButton;
    Wired<GameObject> _allCharacterButton;
    Wired<GameObject> _allEnemyButton;
    std::vector<Linked<GameObject>> _characterPortraitButtons;
    std::vector<Linked<Image>> _slotCovers;

    Ref<const PlayerTeamView> _heroes;
    std::vector<Ref<RectTransform>> _itemSlots;
    Characters _targetable;
    int _currentBattleItemIndex = 0;
};

}  // namespace Havrel
