#pragma once

#include <optional>
#include <vector>

#include "client-kit/assets/BundledReference.h"
#include "client-kit/assets/LatestLoad.h"
#include "client-kit/components/UIComponent.h"
#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

/// An image that loads its sprite, and can go back to the look that it first had. Only the latest request
/// ever shows.
class ImageComponent : public UIComponent {
public:
    /// Takes the image of its node, else makes it one.
    static void Build(Builder<ImageComponent>& ui);

    /// They take the same colour and, unless they keep theirs, the same material.
    std::vector<Linked<Image>> LinkedImages;
    bool KeepLinkedMaterials = false;
    bool NativeSizeOnSet = false;
    /// Whether `ResetState` leaves the sprite.
    bool KeepImage = false;

    /// Without a sprite the present one stays. The colour is white unless given.
    void ShowWithImage(std::shared_ptr<const Sprite> sprite, std::optional<Color> color = {});
    /// It is invisible while the sprite loads, and stays so if that fails.
    void ShowWithImage(const SpriteBundledRef& reference, std::optional<Color> color = {});
    void ShowWithColor(Color color);
    void ShowWithMaterial(std::shared_ptr<Material> material);
    void ShowWithFill(float amount);
    void ShowImage();

    void SetColor(Color color) const;
    void SetMaterial(const std::shared_ptr<Material>& material) const;

    bool HasImage() const { return _image && _image->GetSprite(); }
    /// While a sprite loads, the one that it will have.
    Color ImageColor() const { return _load.IsPending() ? _colorOnceLoaded : _image->GetColor(); }
    Image& GetImage() const { return *_image; }

    void CancelPendingImage() noexcept { _load.Drop(); }
    void ResetState() override;
    /// Also puts the first sprite back.
    void ResetToDefault();
    /// Destroys the image.
    void Dispose();

private:
    struct RestLook {
        Ostrel::Color Color;
        std::shared_ptr<Ostrel::Material> Material;
    };

    void SetInitialValues();

    Wired<Image> _image;
    std::optional<RestLook> _initialLook;
    std::shared_ptr<const Sprite> _initialImage;
    LatestLoad _load;
    Color _colorOnceLoaded;
};

}  // namespace Havrel
