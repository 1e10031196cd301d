#pragma once

#include <vector>

#include "core/events/Event.h"
#include "core/life/Ref.h"
#include "match3/board/Vector2Int.h"

namespace Havrel {

class BattleItemModel;
class BattlePlay;
class Context;
class IBattleCharacterModel;
class IEnemyModel;

/// Turns what the player does on the battle's screen into commands, where it is the time for them.
class BattleInput final : public Trackable {
public:
    /// The battle outlasts it.
    BattleInput(Context& context, BattlePlay& play);

    /// The rules have cast it.
    Event<const BattleItemModel*> BattleItemUsed;

private:
    using Character = IBattleCharacterModel;

    void WatchSettings();

    void OnSwapTile(Vector2Int from, Vector2Int to);
    void OnTapTile(Vector2Int cell);
    void OnUseSpecial(Character* hero);
    void OnLinkSynergy(Character* hero);
    void OnEnemyCharacterPressed(IEnemyModel* enemy);
    void OnCharacterInspected(Character* character);

    void OnBattleItemClicked(int slotIndex, BattleItemModel* item);
    void Notify(std::string_view key) const;
    void OnUseBattleItem(std::vector<Character*> targets);
    /// Gives the item whose picker was open, or none.
    Ref<BattleItemModel> CloseItemPicker();

    const Ref<Context> _context;
    BattlePlay& _play;
};

}  // namespace Havrel
