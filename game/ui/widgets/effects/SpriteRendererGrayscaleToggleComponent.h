#pragma once

#include "engine/objects/Wired.h"
#include "engine/rendering/SpriteRenderer.h"

namespace Havrel {

/// Switches a sprite in space between its own colour and a disabled one.
class SpriteRendererGrayscaleToggleComponent : public Component {
public:
    Wired<SpriteRenderer> Renderer;
    Color DisabledColor = Color::Grey();

    void EnableGreyscale() const { Renderer->SetColor(DisabledColor); }
    void DisableGreyscale() const { Renderer->SetColor(_originalColor); }

    void OnCreated() override { _originalColor = Renderer->GetColor(); }

private:
    Color _originalColor = Color::White();
};

}  // namespace Havrel
