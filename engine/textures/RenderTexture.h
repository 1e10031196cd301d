#pragma once

#include "engine/textures/Texture.h"

namespace Ostrel {

struct RenderTextureDescriptor {
    int Width = 1;
    int Height = 1;
    int SampleCount = 1;
    bool HasMipChain = false;

    friend bool operator==(const RenderTextureDescriptor&, const RenderTextureDescriptor&) = default;
};

/// A texture that is drawn into. It takes no memory before that, so a temporary one is simply made and let
/// go.
class RenderTexture final : public Texture {
public:
    explicit RenderTexture(RenderTextureDescriptor descriptor)
        : Texture(descriptor.Width, descriptor.Height, TextureFormat::Rgba32, descriptor.HasMipChain),
          _descriptor(descriptor) {}
    RenderTexture(int width, int height) : RenderTexture(RenderTextureDescriptor{width, height}) {}

    const RenderTextureDescriptor& Descriptor() const noexcept { return _descriptor; }

    void Clear(Color color = Color::Clear()) { Show(Bitmap(Width(), Height(), color)); }

    /// Fails for a picture of another size; `Blit` stretches.
    void SetPicture(Bitmap picture) {
        if (picture.Width() != Width() || picture.Height() != Height())
            throw ArgumentException("The picture hasn't the size of the texture.");
        Show(std::move(picture));
    }

private:
    RenderTextureDescriptor _descriptor;
};

}  // namespace Ostrel
