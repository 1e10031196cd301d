#pragma once

#include "engine/animation/ClipPlayer.h"
#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

class IEnemyModel;

/// The name and stats of a boss, while the camera is on it.
class BossIntroOverlay final : public Component {
public:
    static void Build(Builder<BossIntroOverlay>& ui);

    void Show(const IEnemyModel& boss);
    void Hide();

private:
    void OnHideAnimationDone();

    Wired<Label> _characterName;
    Wired<Label> _health;
    Wired<Label> _attack;
    Wired<Label> _defense;
    Wired<Image> _band;
    Wired<ClipPlayer> _animator;
};

}  // namespace Havrel
