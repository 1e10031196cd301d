#pragma once

#include "engine/graphics/Graphic.h"
#include "engine/textures/Sprite.h"
#include "engine/ui/layout/ILayoutElement.h"

namespace Ostrel {

enum class ImageType {
    Simple,
    /// The sprite's border keeps its size, and its middle is stretched.
    Sliced,
    /// Only a share of it shows. A sprite with a border is sliced as well.
    Filled
};

/// Which way a filled image grows. The round ones begin at the top.
enum class FillMethod { Rightwards, Leftwards, Upwards, Downwards, Clockwise, Anticlockwise };

/// Shows a sprite; without one, as a rule a plain rectangle. It prefers the size of its sprite, or of a
/// sliced one's border.
class Image : public Graphic, public ILayoutElement {
public:
    const std::shared_ptr<const Sprite>& GetSprite() const noexcept { return _sprite; }
    void SetSprite(std::shared_ptr<const Sprite> sprite) { Change(_sprite, std::move(sprite)); }

    /// Shown in place of its own for as long as it is set.
    void SetOverrideSprite(std::shared_ptr<const Sprite> sprite) {
        Change(_overrideSprite, std::move(sprite));
    }
    const Sprite* ShownSprite() const noexcept { return (_overrideSprite ? _overrideSprite : _sprite).get(); }

    ImageType Type() const noexcept { return _type; }
    void SetType(ImageType type) { Change(_type, type); }

    void SetFillMethod(FillMethod method) noexcept { _fillMethod = method; }
    /// From 0 to 1.
    float FillAmount() const noexcept { return _fillAmount; }
    void SetFillAmount(float amount) noexcept { _fillAmount = amount > 0 ? Clamp01(amount) : 0; }

    /// As large as fits into its rectangle without being squeezed.
    void SetKeepsAspect(bool keepsAspect) noexcept { _keepsAspect = keepsAspect; }
    /// Covers its rectangle without being squeezed, and loses what is too much: for backdrops and portraits.
    /// The focus, a share of its size from the lower left corner, stays where it is.
    void SetCrops(bool crops, Vector2 focus = {0.5f, 0.5f}) noexcept {
        _crops = crops;
        _focus = focus;
    }

    /// For one that waits for its picture.
    bool HidesWithoutSprite = false;

    /// Gives its rectangle the size of the sprite.
    void SetNativeSize();

    const Texture* MainTexture() const override;
    LayoutSizes Measure(Axis axis) override;
    void OnEnabled() override { MarkLayoutDirty(); }
    void OnDisabled() override { MarkLayoutDirty(); }

protected:
    void FillVertices(VertexList& mesh) override;

private:
    template <class T>
    void Change(T& member, T value) {
        if (member == value) return;
        member = std::move(value);
        MarkLayoutDirty();
    }

    void AddSprite(VertexList& mesh, const Sprite& sprite, Rect& area) const;

    std::shared_ptr<const Sprite> _sprite;
    std::shared_ptr<const Sprite> _overrideSprite;
    ImageType _type = ImageType::Simple;
    FillMethod _fillMethod = FillMethod::Rightwards;
    float _fillAmount = 1;
    bool _keepsAspect = false;
    bool _crops = false;
    Vector2 _focus;
};

}  // namespace Ostrel
