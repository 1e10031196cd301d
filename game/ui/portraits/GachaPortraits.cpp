/*
 * Shows characters from the design data instead of a roster, so the cards hold no model and keep
 * the uid for the tooltip. ShowRecord fills what they share, and each Initialize calls it before
 * setting its own mark. It also calls the virtual SetFrame, which is how the summary card gets to
 * choose its glow.
 */
#include "game/ui/portraits/GachaPortraits.h"

#include "data/CharacterData.h"
#include "data/GameObjectDataRef.h"
#include "data/constants/GameConstants.h"
#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/tooltips/ITooltipService.h"
#include "runtime-kit/injection/RootServices.h"
#include "support/collections/Empty.h"

namespace Havrel {

void GachaPortrait::ShowRecord(const CharacterData& character) {
    // This drops the listeners as well, so a screen has to set them after Initialize.
    ResetView();
    _characterUid = OrEmpty(character.Uid);
    LoadImage(GameObjectBundledRef(character.RosterPortraitPrefab), false, true);
    SetFrame(character.Rarity);
    ShowColors(character.Color);
    // The stars are required, and both cards here are built with them. The name is optional, as
    // the odds card has none.
    _stars->ShowCharacterStars(character.Rarity);
    if (_characterName) _characterName->SetLocalizationKey(character.NameKey);
}

// Takes the place of the base's handler, so a hold on these cards doesn't raise LongPressAction.
void GachaPortrait::OnLongPressPortraitGacha() {
    const auto tooltips = RootServices::TryGet<ITooltipService>();
    if (tooltips && !_characterUid.empty())
        StartCoroutine(tooltips->ShowCharacterTooltipMaxStats(_characterUid));
}

void CharacterPortraitGachaOdds::Build(Builder<CharacterPortraitGachaOdds>& ui) {
    BuildCard({ui, ui.Self()}, {160, 180}, {.Stars = true, .Frame = false});
    ui->_arrow =
        ui.Icon("shape circle fill=#6BE585,#25A244 border=#0C4F20 icon=arrow-up-bold", IconSize::Small)
            .Named("Featured")
            .Pin(Align::End, Align::Start, {8, 8})
            .Hidden();
}

void CharacterPortraitGachaOdds::Initialize(const CharacterData& character, bool isFeatured) {
    ShowRecord(character);
    SetFeatured(isFeatured);
}

void CharacterPortraitGachaSummary::Build(Builder<CharacterPortraitGachaSummary>& ui) {
    ui->_fourStarsGlow = ui.Effect("FourStars", Color::Hex(0xC07BFF));
    ui->_fiveStarsGlow = ui.Rays().Named("FiveStars").Cover(90).Hidden();
    BuildCard({ui, ui.Self()}, {220, 280}, {.Name = true, .Stars = true});
    const auto tag = ui.Tag("New").Pin(Align::End, Align::Start, {10, 12}).Hidden();
    tag.Number("IDS_PORTRAIT_NEW_TITLE").FontSize(28);
    ui->_newTag = tag;
}

void CharacterPortraitGachaSummary::Initialize(const CharacterData& character, bool isNew) {
    ShowRecord(character);
    SetNewTag(isNew);
}

void CharacterPortraitGachaSummary::SetFrame(int rarity) const {
    GachaPortrait::SetFrame(rarity);
    // The epic rating itself lights the first glow, one star more lights the second instead, and
    // one star less lights neither. Both are set each time, so a reused card loses its old glow.
    Activate(_fourStarsGlow, rarity == GameConstants::EpicStarRating);
    Activate(_fiveStarsGlow, rarity > GameConstants::EpicStarRating);
}

}  // namespace Havrel
