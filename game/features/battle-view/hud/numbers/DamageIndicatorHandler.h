#pragma once

#include "engine/animation/ClipPlayer.h"
#include "engine/text/Label.h"
#include "game/ui/widgets/basic/ImageComponent.h"
#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

/// How a number or a label looks and moves.
struct DamageIndicatorLook {
    Ostrel::Color Color;
    float FontSize;
    std::string_view Clip;
};

/// One number or label that rises from a character.
class DamageIndicatorHandler final : public Component {
public:
    static void Build(Builder<DamageIndicatorHandler>& ui);

    void Play(std::string_view text, const DamageIndicatorLook& look, const SpriteBundledRef* icon,
              Handler<> onEnded);
    /// Of what it shows.
    Vector2 ContentSize() const;

private:
    Wired<Label> _label;
    Wired<ImageComponent> _imageComponent;
    Wired<ClipPlayer> _animation;
};

}  // namespace Havrel
