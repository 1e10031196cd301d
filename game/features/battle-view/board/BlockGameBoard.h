#pragma once

#include "engine/graphics/Image.h"
#include "engine/objects/Component.h"
#include "engine/objects/Wired.h"
#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

/// A dark overlay that fades in while what lies beneath can't be played: the board, or a portrait.
class BlockGameBoard final : public Component {
public:
    static void Build(Builder<BlockGameBoard>& ui);

    /// Its object is shown and hidden; the alpha that it is built with is the one to fade in to.
    Wired<Image> Overlay;
    float FadeSeconds = 0.2f;

    void ActivateBlockGameBoard() noexcept { _isWanted = true; }
    void DeactivateBlockGameBoard() noexcept { _isWanted = false; }

    void OnCreated() override { _defaultAlpha = Overlay->GetColor().A; }
    void OnUpdate() override;

private:
    float _defaultAlpha = 0;
    float _share = 0;
    bool _isWanted = false;
};

}  // namespace Havrel
