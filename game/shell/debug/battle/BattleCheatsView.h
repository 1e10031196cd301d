#pragma once

#include "engine/objects/GameObject.h"
#include "engine/objects/Wired.h"
#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

class BattleController;

/// A panel that folds out over a battle, and bends it.
class BattleCheatsView final : public Component {
public:
    static void Build(Builder<BattleCheatsView>& ui);

    /// Has to outlast the panel. Without one, the buttons do nothing.
    Havrel::BattleController* BattleController = nullptr;

private:
    void OnCheatsPressed() { Activate(_content, !_content->IsActiveSelf()); }
    void OnDecide(bool isWon);
    void OnCharge(bool playerTeam);

    Wired<GameObject> _content;
};

}  // namespace Havrel
