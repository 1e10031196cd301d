/*
 * Shows a sprite that is at hand or still has to load, and keeps what the image first had for the
 * two resets. The form that takes a reference ends in the one that takes a sprite, which drops a
 * pending load, so an older request can't replace a newer one. What is recorded is taken once and
 * kept until Dispose.
 */
#include "game/ui/widgets/basic/ImageComponent.h"

#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void ImageComponent::Build(Builder<ImageComponent>& ui) {
    if (!ui.SceneObject().GetComponentInChildren<Image>(true)) ui.Picture();
    ui->_image = ui;
    // What the template shows is no leftover of an earlier use.
    ui->KeepImage = ui->HasImage();
}

void ImageComponent::ShowWithImage(std::shared_ptr<const Sprite> sprite, std::optional<Color> color) {
    if (IsDestroyed()) return;
    CancelPendingImage();
    Show();
    // The sprite has to be remembered before the next line replaces it; SetInitialValues below
    // would find the new one.
    if (_image && !_initialImage) _initialImage = _image->GetSprite();
    if (_image && sprite) _image->SetSprite(std::move(sprite));
    SetColor(color.value_or(Color::White()));
    if (_image && NativeSizeOnSet) _image->SetNativeSize();
    SetInitialValues();
}

void ImageComponent::ShowWithImage(const SpriteBundledRef& reference, std::optional<Color> color) {
    if (reference.ReferenceIsNull() || IsDestroyed())
        return ShowWithImage(std::shared_ptr<const Sprite>(), color);
    const auto load = reference.Load();
    if (!load->IsDone()) {
        // ShowImage comes before the clear colour because it may record the rest look, which would
        // otherwise be transparent.
        ShowImage();
        SetColor(Color::Clear());
    }
    _colorOnceLoaded = color.value_or(Color::White());
    _load.Start(this, load, [this, color](const AssetPtr<Sprite>& sprite) {
        if (sprite) ShowWithImage(sprite, color);
    });
}

void ImageComponent::ShowWithColor(Color color) {
    SetColor(color);
    ShowImage();
}

void ImageComponent::ShowWithMaterial(std::shared_ptr<Material> material) {
    _image->SetMaterial(std::move(material));
    ShowImage();
}

void ImageComponent::ShowWithFill(float amount) {
    _image->SetFillAmount(amount);
    ShowImage();
}

void ImageComponent::ShowImage() {
    Show();
    SetInitialValues();
}

void ImageComponent::SetColor(Color color) const {
    if (_image) _image->SetColor(color);
    for (const auto& image : LinkedImages) {
        if (image) image->SetColor(color);
    }
}

void ImageComponent::SetMaterial(const std::shared_ptr<Material>& material) const {
    if (_image) _image->SetMaterial(material);
    for (const auto& image : LinkedImages) {
        if (image && !KeepLinkedMaterials) image->SetMaterial(material);
    }
}

void ImageComponent::SetInitialValues() {
    if (!_image) return;
    if (!_initialLook) _initialLook = {_image->GetColor(), _image->GetMaterial()};
    if (!_initialImage) _initialImage = _image->GetSprite();
}

void ImageComponent::ResetState() {
    CancelPendingImage();
    if (!_image) return;
    // A reset may come before anything was shown. This fills the look that is read below, and
    // remembers the sprite before it is taken away, so that ResetToDefault can put it back.
    SetInitialValues();
    if (!KeepImage) _image->SetSprite(nullptr);
    SetColor(_initialLook->Color);
    SetMaterial(_initialLook->Material);
}

void ImageComponent::ResetToDefault() {
    ResetState();
    if (_image && _initialImage) _image->SetSprite(_initialImage);
}

void ImageComponent::Dispose() {
    CancelPendingImage();
    _initialLook.reset();
    _initialImage = nullptr;
    // Leaves the member empty, so that later calls which check for an image skip it.
    Destroy(std::exchange(_image, {}));
}

}  // namespace Havrel
