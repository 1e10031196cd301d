#pragma once

#include "engine/graphics/Image.h"
#include "engine/objects/GameObject.h"

namespace Havrel {

/// Multiplies the colour of its object's image by a tint, for as long as it is enabled.
class ImageColorTweaker : public Component {
public:
    Color Tint = Color::White();

    void OnCreated() override { _image = GetGameObject()->GetComponent<Image>(); }
    void OnEnabled() override { _imageOriginalColor = _image->GetColor(); }
    void OnUpdate() override { _image->SetColor(_imageOriginalColor * Tint); }
    void OnDisabled() override { _image->SetColor(_imageOriginalColor); }

private:
    Ref<Image> _image;
    Color _imageOriginalColor;
};

}  // namespace Havrel
