/*
 * Draws a blurred copy of a picture's texture and shows it, tinted, across the parent.
 */
#include "game/features/events/entries/BlurredBackdrop.h"

#include "engine/rendering/Material.h"
#include "engine/textures/Texture.h"
#include "game/services/graphics/shaders/BlurTexture.h"
#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void BlurredBackdrop::Build(Builder<BlurredBackdrop>& ui) {
    ui->_image = ui.Cover().Backdrop().Tint(Color::Hex(0x6670A8));
    // Show relies on this: setting a null sprite is how it clears the backdrop.
    ui->_image->HidesWithoutSprite = true;
    ui->_image->SetCrops(true);
}

void BlurredBackdrop::Show(const std::shared_ptr<const Sprite>& picture) {
    if (!picture) return _image->SetSprite(nullptr);
    const Texture& sharp = *picture->GetTexture();
    // A new target for each call, as large as the source: a 512 by 256 texture gets one of 512 by
    // 256.
    const auto blurred = std::make_shared<RenderTexture>(sharp.Width(), sharp.Height());
    BlurTexture::Blur(sharp, *blurred, Material(Shader::Blur), BlurIntensity);
    _image->SetSprite(std::make_shared<Sprite>(blurred));
}

}  // namespace Havrel
