/*
 * Declares the pooled banner for power moves and synergies, which is built once and refilled by
 * each PlayVfx. The scene and handler given there are kept for the callbacks that the clip makes
 * while it plays.
 */
#pragma once

#include <utility>
#include <vector>

#include "core/events/Handler.h"
#include "core/life/Ref.h"
#include "core/routines/Routine.h"
#include "data/AbilityData.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/graphics/Image.h"
#include "engine/objects/Component.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Wired.h"
#include "game/ui/widgets/basic/TextComponent.h"
#include "game/ui/widgets/builder/Builder.h"
#include "models/battle/characters/IBattleCharacterModel.h"

namespace Havrel {

class BattleScene;

/// Announces a power move by its name, or a synergy by its casters, each on a strip of its colour.
class PowerMovesBannerVfx final : public Component {
public:
    enum class Entrance { FromTheLeft, FromTheRight };

    static void Build(Builder<PowerMovesBannerVfx>& ui);

    // The number of strips that Build makes, and so the most casters that can be shown at once.
    static constexpr std::size_t MostCasters = 5;

    // Ends with the clip, while onSoftComplete is called earlier, from within it.
    Routine PlayVfx(Ref<BattleScene> scene, Entrance entrance, std::vector<IBattleCharacterModel*> casters,
                    const AbilityData* ability, Handler<> onSoftComplete);

    // For its clip to call
    void OnSoftComplete() { std::exchange(_onSoftComplete, nullptr)(); }
    void OnCameraShake(int intensity);

private:
    struct Strip {
        Wired<GameObject> Root;
        Wired<Image> Background;
        // The speed lines and the large glow, which share one tint.
        std::vector<Linked<Image>> Lights;
        Wired<Image> Portrait;
    };

    std::vector<Strip> _strips;
    Wired<TextComponent> _title;
    Wired<GameObject> _titlePlate;
    Wired<ClipPlayer> _animation;
    Ref<BattleScene> _scene;
    // Emptied before it is called, so that each handler runs at most once.
    Handler<> _onSoftComplete;
};

}  // namespace Havrel
