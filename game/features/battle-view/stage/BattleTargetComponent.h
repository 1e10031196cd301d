#pragma once

#include <utility>
#include <vector>

#include "core/events/Handler.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/objects/Component.h"
#include "engine/objects/Linked.h"
#include "engine/objects/Wired.h"
#include "game/ui/widgets/effects/SpriteRendererGrayscaleToggleComponent.h"

namespace Havrel {

/// The marker on the enemy that the player has singled out. It is grey while that one can't be aimed at.
class BattleTargetComponent final : public Component {
public:
    Wired<ClipPlayer> Animation;
    ClipPlayer::Clip NormalClip;
    ClipPlayer::Clip GrayscaleClip;
    std::vector<Linked<SpriteRendererGrayscaleToggleComponent>> SpriteRenderers;
    Handler<> AnimEndAction;

    /// Whether its look changes, when it plays next.
    bool SetGrayscale(bool isFocusActive) {
        return std::exchange(_isFocusActive, isFocusActive) != isFocusActive;
    }
    /// Once it is active: only then do its sprites know their own colour.
    void Play() const {
        for (const auto& sprite : SpriteRenderers)
            _isFocusActive ? sprite->DisableGreyscale() : sprite->EnableGreyscale();
        Animation->Play(_isFocusActive ? NormalClip : GrayscaleClip);
    }

private:
    bool _isFocusActive = true;
};

}  // namespace Havrel
