/*
 * Loads a portrait and places one instance of it, stretched to fill its own rectangle and grey if
 * asked. Load starts the work, and Place runs once the object has arrived.
 */
#include "game/ui/portraits/PortraitImage.h"

#include "data/logging/HvLogger.h"
#include "data/presentation/palettes/MaterialSwatches.h"
#include "engine/objects/Instantiate.h"
#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void PortraitImage::Build(Builder<PortraitImage>& ui) { ui.Clipped(); }

void PortraitImage::Load(const GameObjectBundledRef& portrait, bool isGrey) {
    // A null reference leaves the present picture as it is.
    if (portrait.ReferenceIsNull()) return;
    const auto load = portrait.Load();
    load->AddFailed([](const std::string& reason) { HvLogger::LogError(reason); });
    _load.Start(this, load, [this, isGrey](const Ref<GameObject>& loaded) {
        if (loaded) Place(*loaded, isGrey);
    });
}

void PortraitImage::Place(const GameObject& loaded, bool isGrey) {
    // The old picture goes only now, so it stays up while the next one loads.
    DestroyImmediate(_instance);
    _instance = Instantiate(&loaded, GetRectTransform());
    if (RectTransform* const rect = _instance->GetRectTransform()) rect->FillParent();
    // A new instance comes with its normal material, so only grey needs a change.
    if (Image* const image = Shown(); image && isGrey)
        image->SetMaterial(MaterialSwatches::CharacterPortrait::GetUnrecruitedMaterial());
}

void PortraitImage::Clear() {
    // Cancelled first, or a late load could put a picture back on a cleared card.
    CancelLoad();
    DestroyImmediate(_instance);
}

Image* PortraitImage::Shown() const {
    return _instance ? _instance->GetComponentInChildren<Image>(true) : nullptr;
}

}  // namespace Havrel
