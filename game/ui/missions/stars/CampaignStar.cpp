/*
 * Builds one star from an empty shape, a glow, a filled star and a burst, and switches these
 * layers. `Show` gives the lasting look, while `PlayAnim` adds the clip on top of it and relies on
 * `Show` for the filled star.
 */
#include "game/ui/missions/stars/CampaignStar.h"

#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void CampaignStar::Build(Builder<CampaignStar>& ui) {
    ui.Size(IconSize::Medium);
    ui->_glowImage = ui.Backdrop("light glow").Tint(Theme::Accent.WithAlpha(0.5f)).Cover(24).Hidden();
    ui.Backdrop("shape star fill=#2A3160,#1A1F45 border=#4A5280");
    ui->_fillImage = ui.Backdrop("item star").Named("Earned").Hidden();
    ui->_mfxObject = ui.Backdrop("light burst").Tint(Theme::Accent).Cover(40).Hidden();
    ui->_mfx = ui.Clip(ClipBuilder("Earned", 0.5f)
                           .Scale(ui->_fillImage, {1.9f, 0.9f, 1})
                           .Scale(ui->_mfxObject, {0.4f, 1.4f})
                           .Alpha(ui->_mfxObject, {1, 0}));
}

void CampaignStar::ResetView() const {
    // Stopped before the originals come back, so a clip cut short leaves no odd scale or alpha
    // behind.
    _mfx->Stop();
    _mfx->RestoreOriginals();
    for (const auto& part : {_mfxObject.Get(), _glowImage.Get(), _fillImage.Get()})
        part->SetActive(false);
}

void CampaignStar::Show() const {
    Activate(_glowImage);
    Activate(_fillImage);
}

void CampaignStar::PlayAnim() const {
    // The clip ends with the burst at alpha 0; the object stays active until `ResetView`.
    Activate(_mfxObject);
    _mfx->Play();
}

}  // namespace Havrel
